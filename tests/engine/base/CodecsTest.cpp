/*
 * Checks the text and data codecs against known results, round trips and broken input. Strings
 * with zero bytes are built with an explicit length, as a plain literal would end at the first
 * zero. Refusal shows as an empty optional or pointer.
 */
#include <gmock/gmock.h>
#include <google/protobuf/message.h>

#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/base/Messages.h"
#include "engine/base/Utf8.h"

using namespace engine;
using testing::ElementsAre;

TEST(Codecs, Base64TakesAnyBytesAndRefusesOtherText) {
    const std::string all("\0\xFF\x10 ~", 5);
    // Lengths 0 to 5 go through each case of padding: none, one and two signs.
    for (size_t size = 0; size <= all.size(); ++size)
        EXPECT_EQ(fromBase64(toBase64(all.substr(0, size))), all.substr(0, size));
    EXPECT_EQ(toBase64("light work."), "bGlnaHQgd29yay4=");
    // In turn: a wrong length, padding inside, nothing but padding, a space, a line break, a
    // letter after padding, and a sign of the URL alphabet.
    for (const char* broken : {"abc", "a=bc", "====", "ab c", "YWJj\n", "YW=j", "YWJj-w=="})
        EXPECT_EQ(fromBase64(broken), std::nullopt) << broken;
}

TEST(Codecs, DigestsAreSmallHexadecimalText) {
    EXPECT_EQ(md5("The quick brown fox jumps over the lazy dog"),
              "9e107d9d372bb6826bd81d3542a419d6");
    EXPECT_EQ(hmacSha256("key", "The quick brown fox jumps over the lazy dog"),
              "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8");
}

TEST(Codecs, XxteaKeepsTheLengthAndKnowsAWrongKey) {
    // The text has 31 bytes. Filled up to 32 and followed by a length word of 4, it gives 36
    // bytes, or 48 characters of Base64.
    EXPECT_EQ(toBase64(encryptXxtea("Hello World! 你好，中国！", "1234567890")),
              "QncB1C0rHQoZ1eRiPM4dsZtRi9pNrp7sqvX76cFXvrrIHXL6");
    const std::string text = "0123456789abcdef";
    for (size_t size = 0; size <= text.size(); ++size) {
        const std::string secret = encryptXxtea(text.substr(0, size), "key");
        EXPECT_EQ(decryptXxtea(secret, "key"), text.substr(0, size));
        // A wrong key is noticed for every length but zero: the empty text comes back under either
        // key.
        EXPECT_EQ(decryptXxtea(secret, "kez") == text.substr(0, size), size == 0);
    }
    // Four bytes are a single word, and the cipher needs two; nine bytes are not a whole number of
    // words.
    EXPECT_EQ(decryptXxtea("1234", "key"), std::nullopt);
    EXPECT_EQ(decryptXxtea("123456789", "key"), std::nullopt);
}

TEST(Codecs, Utf8TextIsCutIntoCharactersAndBrokenBytesStandAlone) {
    EXPECT_THAT(utf8Characters("aก中😀"), ElementsAre("a", "ก", "中", "😀"));
    EXPECT_EQ(utf8At("中", 0).code, U'中');
    // The characters take 1, 3 and 3 bytes, so a cut at 4, 5 or 6 falls back to the end of the
    // second.
    for (const size_t bytes : {4, 5, 6}) EXPECT_EQ(utf8Start("aก中", bytes), "aก");
    EXPECT_EQ(utf8Start("aก中", 7), "aก中");
    const std::string broken = "\x80\xE4\xB8 \xC0\xAF\xF0\x9F";
    // Each of the seven faulty bytes counts as one character, and so does the space between them.
    EXPECT_EQ(utf8Length(broken), 8u);
    EXPECT_EQ(utf8At("\xED\xA0\x80", 0).code, 0xFFFDu);  // half a surrogate pair
    std::string together;
    for (const std::string& character : utf8Characters(broken)) together += character;
    EXPECT_EQ(together, broken);
}

TEST(Messages, AreFoundByNameAndTellAbsentFieldsFromZero) {
    const auto message = newMessage("google.protobuf.FieldDescriptorProto");
    ASSERT_TRUE(message);
    ASSERT_TRUE(message->ParseFromString({"\x18\x00", 2}));  // its third field, number, is 0
    // The field was sent, so it is printed although its value is zero.
    EXPECT_EQ(message->ShortDebugString(), "number: 0");
    EXPECT_FALSE(newMessage("pb.NoSuchMessage"));
}

TEST(Json, KeepsKindsAndOrderAndWritesWholeNumbersWhole) {
    const auto value =
        parseJson(R"({"z":6.0,"a":[],"o":{},"t":"1","n":null,"r":0.5,"b":true})", "");
    ASSERT_TRUE(value);
    EXPECT_EQ(toText(*value), R"({"z":6,"a":[],"o":{},"t":"1","n":null,"r":0.5,"b":true})");
    // The large number exceeds 32 bits and must appear without an exponent; a byte that is not
    // UTF-8 becomes the replacement character.
    EXPECT_EQ(toText({{"big", 2017130000300}, {"minus", -3.0}, {"broken", "\xFF"}}),
              R"({"big":2017130000300,"minus":-3,"broken":"�"})");
    EXPECT_FALSE(parseJson("{\"a\": }", "bag.json"));
    // Nesting this deep must be refused rather than exhaust the stack.
    EXPECT_FALSE(parseJson(std::string(100'000, '['), "deep.json"));
    // Brackets inside a string are not nesting, and the escaped quote does not end the string.
    EXPECT_TRUE(parseJson("[\"" + std::string(1000, '[') + "\\\"[\"]", ""));
}
