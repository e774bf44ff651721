import { Decoder, Encoder, type Packet, PacketType } from 'socket.io-parser';

/** News serialized once for all, where hundreds of players hear the same. */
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

/** How realtime news are sent; for the namespaces of tables, `Serialized` ones too. */
export const parser = { Encoder: SerializedEncoder, Decoder };
