// Digests, ciphers and packing of bytes.
#include <gtest/gtest.h>

#include "engine/data/Base64.h"
#include "engine/data/Cipher.h"
#include "engine/data/Deflate.h"
#include "engine/data/Digest.h"
#include "engine/data/Url.h"

namespace engine {

namespace {

std::vector<uint8_t> Bytes(std::string_view text) {
    return {text.begin(), text.end()};
}

// The digest is 32 hex digits in lower case; empty text has one too.
TEST(Md5, GivesLowerCaseDigits) {
    EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
}

TEST(Base64, GoesBothWays) {
    // Covers each length of padding, and bytes whose code needs the characters + and /.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff", "+/8="}};
    for (auto [plain, coded] : cases) {
        EXPECT_EQ(ToBase64(plain), coded);
        EXPECT_EQ(FromBase64(coded), Bytes(plain));
    }
    // Refused are missing, surplus or early padding, white space and characters outside the
    // alphabet; nothing is skipped or repaired.
    for (const char* bad : {"Z", "Zg=", "Zg==Zg==", "Z===", "Zm9v\n", "Zm 9", "Zm9?", "===="})
        EXPECT_FALSE(FromBase64(bad)) << bad;
}

TEST(Url, EscapesValues) {
    // A space becomes %20, not +, and each byte of a UTF-8 character is escaped by itself.
    EXPECT_EQ(EscapeUrl("a b&c=元-_.~+%"), "a%20b%26c%3D%E5%85%83-_.~%2B%25");
    EXPECT_EQ(UnescapeUrl(EscapeUrl("a b&c=元-_.~+%")), "a b&c=元-_.~+%");
    // Reading is more lenient than writing: + counts as a space, hex digits may have either case,
    // and a % without two hex digits after it stays as it is.
    EXPECT_EQ(UnescapeUrl("a+b%2f%2F%%4%zz%4"), "a b//%%4%zz%4");
}

TEST(Aes, EncryptsAsTheStandardSays) {
    // 32 bytes of key select AES-256.
    std::string key = "\x60\x3d\xeb\x10\x15\xca\x71\xbe\x2b\x73\xae\xf0\x85\x7d\x77\x81"
                      "\x1f\x35\x2c\x07\x3b\x61\x08\xd7\x2d\x98\x10\xa3\x09\x14\xdf\xf4";
    // The length is given because the first byte is zero; read as a C string, the vector would be
    // empty.
    std::string vector("\x00\x01\x02\x03\x04\x05\x06\x07\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f", 16);
    std::vector<uint8_t> plain = Bytes("\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a");
    std::vector<uint8_t> first = Bytes("\xf5\x8c\x4c\x04\xd6\xe5\xf1\xba\x77\x9e\xab\xfb\x5f\x7b\xfb\xd6");
    std::optional<std::vector<uint8_t>> coded = EncryptAes(plain, key, vector);
    ASSERT_TRUE(coded);
    EXPECT_EQ(coded->size(), 32) << "a full block of padding follows";
    // Only the first block is compared with the known result; the second holds nothing but
    // padding.
    EXPECT_TRUE(std::equal(first.begin(), first.end(), coded->begin()));
    EXPECT_EQ(DecryptAes(*coded, key, vector), plain);

    EXPECT_EQ(DecryptAes(*EncryptAes({}, key, vector), key, vector), std::vector<uint8_t>());
    // 31 bytes are not a whole number of 16-byte blocks, so there is no result. The wrong key
    // below has the right length, and there it is the decryption that fails.
    EXPECT_FALSE(DecryptAes(std::span(*coded).first(31), key, vector));
    EXPECT_FALSE(DecryptAes(*coded, std::string(32, 'x'), vector));
    // Keys and vectors of a wrong length are refused, not filled up.
    EXPECT_FALSE(EncryptAes(plain, "short", vector));
    EXPECT_FALSE(EncryptAes(plain, key, "short"));
}

TEST(Deflate, GoesBothWaysWithinALimit) {
    // A million equal bytes pack to less than 2000, so a small input can ask for a lot of memory;
    // this is what the limit of Inflate is for.
    std::vector<uint8_t> plain(1'000'000, 'a');
    std::vector<uint8_t> packed = Deflate(plain);
    EXPECT_LT(packed.size(), 2000);
    EXPECT_EQ(packed[0], 0x78) << "the zlib wrapper";
    EXPECT_EQ(Inflate(packed), plain);
    EXPECT_EQ(Inflate(packed, plain.size()), plain);
    // The limit includes its own value: exactly the plain size passes, one byte less gives
    // nothing.
    EXPECT_FALSE(Inflate(packed, plain.size() - 1));
    // Packed emptiness comes back as an empty list, whereas no input at all, as in the last line,
    // is a failure.
    EXPECT_EQ(Inflate(Deflate({})), std::vector<uint8_t>());
    // A stream that breaks off gives nothing, not the part that could be read.
    EXPECT_FALSE(Inflate(std::span(packed).first(packed.size() / 2)));
    EXPECT_FALSE(Inflate(Bytes("no such data")));
    EXPECT_FALSE(Inflate({}));
}

} // namespace

} // namespace engine
