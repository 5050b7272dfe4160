/*
 * Checks the packet layer from both ends: pack() writes requests whose bytes are compared, and
 * Parser::feed() takes replies built by reply() and hands each finished packet to a callback.
 * Received supplies that callback and keeps packets as lines such as "4098/7 one". The last test
 * looks protocols up by keyword and by reply number.
 */
#include <gmock/gmock.h>

#include "engine/base/Codecs.h"
#include "net/Packet.h"
#include "net/Protocols.h"
#include "tests/net/ServerPacket.h"

using namespace game;
using namespace std::string_literals;
using testing::ElementsAre;

namespace {

struct Received : std::vector<std::string> {
    packet::Parser::Receive into() {
        // The lambda holds this, so the Received must stay where it is while a feed runs. The
        // payload is a view and is copied into the line.
        return [this](const packet::Header& header, std::string_view payload) {
            push_back(std::to_string(header.command) + "/" + std::to_string(header.number) + " " +
                      std::string(payload));
        };
    }
};

}  // namespace

TEST(Packet, RequestsAreWrittenLowestByteFirst) {
    const std::string bytes = packet::pack(4097, 258, "hello", std::string(40, 'n'));
    // The length 0x3c is 60: 55 bytes of header and 5 of "hello". Of the 40 letters 32 fit. The s
    // suffix keeps the zero bytes, at which a plain literal would end.
    EXPECT_EQ(bytes, "BINPRO\0"s + "\x3c\0\0\0"s + "\x01\x10\0\0"s + "\x02\x01\0\0"s + "\0\0\0\0"s +
                         std::string(32, 'n') + "hello");
    EXPECT_EQ(packet::pack(4097, 1, "", "").size(), packet::HEADER);

    const std::string heartbeat = packet::pack(4101, 1, "", "", "0123456789abcdef");
    // Bytes 11 to 14 are the command: 0x000f5245 is 1004101, that is 4101 plus 1000000.
    EXPECT_EQ(heartbeat.substr(11, 4), "\x45\x52\x0f\0"s) << "marked as encrypted, though empty";
    EXPECT_EQ(heartbeat.size(), packet::HEADER);
    const std::string secret = packet::pack(4097, 1, "hello", "", "0123456789abcdef");
    EXPECT_EQ(engine::decryptXxtea(secret.substr(packet::HEADER), "0123456789abcdef"), "hello");
}

TEST(Packet, RepliesAreCutOutOfTheStreamHoweverItArrives) {
    // The last reply claims 12 bytes, fewer than its own header, and still counts as a packet
    // without payload.
    const std::string stream = reply(4098, 7, "one") + reply(4102, 0, "") +
                               reply(4104, 9, "three") + reply(4105, 10, "", 12);
    // The first reply has 58 bytes, so pieces of 55 end right after its header and pieces of 58
    // right after the packet; 1000 brings the whole stream at once.
    for (const size_t piece : {1, 30, 55, 58, 100, 1000}) {
        packet::Parser parser;
        Received received;
        for (size_t at = 0; at < stream.size(); at += piece)
            EXPECT_EQ(parser.feed(stream.substr(at, piece), received.into()),
                      packet::Parser::Result::Fine);
        EXPECT_THAT(received, ElementsAre("4098/7 one", "4102/0 ", "4104/9 three", "4105/10 "))
            << "in pieces of " << piece;
    }
}

TEST(Packet, WhatIsNoPacketIsDroppedAndTheStreamGoesOn) {
    packet::Parser parser;
    Received received;
    EXPECT_EQ(parser.feed(std::string(20, '?'), received.into()), packet::Parser::Result::Fine);
    // Twenty bytes are too few to judge a header. With 60 more it is complete and wrong, and the
    // buffer must be emptied, or the next reply would stand behind question marks.
    EXPECT_EQ(parser.feed(std::string(60, '?'), received.into()), packet::Parser::Result::BadMagic);
    EXPECT_EQ(parser.feed(reply(1, 1, "a"), received.into()), packet::Parser::Result::Fine);
    EXPECT_EQ(parser.feed(reply(2, 2, "b", 1 << 30), received.into()),
              packet::Parser::Result::TooLong);
    EXPECT_THAT(received, ElementsAre("1/1 a"));
}

TEST(Packet, ANewConnectionInsideAHandlerDropsTheRestOfTheOldOne) {
    packet::Parser parser;
    int calls = 0;
    // The handler resets the parser while feed() still has the second packet at hand, which must
    // neither be delivered nor be left over for the next feed.
    parser.feed(reply(1, 1, "a") + reply(2, 2, "b"), [&](const packet::Header&, std::string_view) {
        ++calls;
        parser.reset();
    });
    Received received;
    parser.feed(reply(3, 3, "c"), received.into());
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(received, ElementsAre("3/3 c"));
}

TEST(Protocols, AreFoundByKeywordAndByReply) {
    EXPECT_EQ(allProtocols().size(), 342u);
    EXPECT_EQ(findProtocol("pet.lvlup")->response, findProtocol("pet.lvlup")->request + 1);
    EXPECT_EQ(findProtocol("PET.LVLUP"), nullptr);
    EXPECT_EQ(findProtocolByResponse(4098), findProtocol("login"));
    EXPECT_EQ(findProtocolByResponse(1), nullptr);
}
