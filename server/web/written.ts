import { Decoder, Encoder, type Packet, PacketType } from 'socket.io-parser';

/** News that is put into words already, for what hundreds of players hear at once. */
export class Written {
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

class WrittenEncoder extends Encoder {
  override encode(packet: Packet): unknown[] {
    const { type, nsp, data } = packet;
    if (type !== PacketType.EVENT || !(data[1] instanceof Written)) return super.encode(packet);
    return [`${type}${nsp},[${JSON.stringify(data[0])},${data[1]}]`];
  }
}

/** How realtime news are sent; for the namespaces of tables, `Written` ones too. */
export const parser = { Encoder: WrittenEncoder, Decoder };
