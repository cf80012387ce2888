/*
 * Compares each digest of a short text with its published value, which also fixes the form as
 * lowercase hexadecimal digits.
 */
#include <gmock/gmock.h>

#include "engine/Core/Digests.h"

namespace Engine {
namespace {

TEST(Digests, MatchThePublishedValues) {
  EXPECT_EQ(Digests::Md5("a"), "0cc175b9c0f1b6a831c399e269772661");
  EXPECT_EQ(Digests::Sha1("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
  EXPECT_EQ(Digests::Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(Digests::Crc32("123456789"), "cbf43926");
}

}  // namespace
}  // namespace Engine
