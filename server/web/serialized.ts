import { Decoder, Encoder, type Packet, PacketType } from 'socket.io-parser';

/**
 * An event that is serialized once for all its recipients, because hundreds of players may receive
 * it.
 */
export class Serialized {
  private readonly json: string;

  constructor(json: string) {
    this.json = json;
  }

  toJSON(): unknown {
    return JSON.parse(this.json);
  }

  toString(): string {
    return this.json;
  }
}

class SerializedEncoder extends Encoder {
  override encode(packet: Packet): unknown[] {
    const { type, nsp, data } = packet;
    if (type !== PacketType.EVENT || !(data[1] instanceof Serialized)) return super.encode(packet);
    return [`${type}${nsp},[${JSON.stringify(data[0])},${data[1]}]`];
  }
}

/** Socket.IO parser that can also send `Serialized` events. */
export const parser = { Encoder: SerializedEncoder, Decoder };
