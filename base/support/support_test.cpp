#include <gtest/gtest.h>

#include "base/support/any_thread_event.h"
#include "base/support/atomic_maximum.h"
#include "base/support/authenticated_cipher.h"
#include "base/support/command_line.h"
#include "base/support/guid.h"
#include "base/support/hash_helper.h"
#include "base/support/limited_queue.h"
#include "base/support/logging.h"
#include "base/support/monotonic_time.h"
#include "base/support/path_utilities.h"
#include "base/support/url_utility.h"
#include "engine/core/error.h"

namespace Orvex {
namespace {

TEST(MonotonicTimeTest, NeverComesBeforeItsOriginAndMeasures) {
  const MonotonicTime early(100), late(250);
  EXPECT_EQ(early - late, TimeSpan{-150});
  EXPECT_EQ(early - TimeSpan{101}, MonotonicTime());
  EXPECT_EQ(early + TimeSpan{INT64_MIN}, MonotonicTime())
      << "the longest span back has no positive counterpart";
  EXPECT_EQ(early - TimeSpan{-150}, late);

  const MonotonicTime start = MonotonicTime::Now();
  MonotonicTime::LetPass(TimeSpan::FromSeconds(60));
  EXPECT_GE(start.Elapsed(), TimeSpan::FromSeconds(60));
  EXPECT_LT(start.Elapsed(), TimeSpan::FromSeconds(90));
}

TEST(PathUtilitiesTest, ResolvesWithoutClimbingAboveTheStart) {
  const struct {
    const char *Directory, *File, *Combined;
  } CASES[] = {{"/a/b", "../c", "/a/c"}, {"/a", "../../x", "/x"}, {"a/b", "c", "a/b/c"},
               {"", "./x", "x"},         {"/a//", "", "/a"},      {"/", "..", "/"}};
  for (const auto& [directory, file, combined] : CASES)
    EXPECT_EQ(PathUtilities::Combine(directory, file), combined);
  EXPECT_EQ(PathUtilities::Canonicalize("/a/./b//../c/"), "/a/c");
  EXPECT_EQ(PathUtilities::GetAbsolutePath("x", "/a"), "/a/x");
  EXPECT_TRUE(PathUtilities::GetAbsolutePath("x").ends_with("/x"));
  EXPECT_THROW(PathUtilities::Canonicalize("a"), Engine::ArgumentError);
  EXPECT_THROW(PathUtilities::Combine("/a", "/b"), Engine::ArgumentError);
}

TEST(CommandLineTest, PairsNamesWithValues) {
  const CommandLine arguments({"program", "-a", "1", "-b", "-c", "3", "x", "-a", "2"});
  EXPECT_EQ(arguments.GetArgumentOrDefault("a"), "2");
  EXPECT_EQ(arguments.GetArgumentOrDefault("b", "default"), std::nullopt);
  EXPECT_EQ(arguments.GetArgumentOrDefault("c"), "3");
  EXPECT_EQ(arguments.GetArgumentOrDefault("x", "default"), "default");
  EXPECT_EQ(CommandLine::Global().GetArgumentOrDefault("none", "default"), "default");
}

TEST(UrlUtilityTest, CollectsTheValuesOfEachName) {
  const UrlUtility::Query query = UrlUtility::ParseQueryString("?a=1&b=2=3&a=%C3%A9+4&&c&d=%+%zz%4");
  EXPECT_EQ(query.At("a"), (std::vector<std::string>{"1", "\xC3\xA9 4"}));
  EXPECT_EQ(query.At("b"), std::vector<std::string>{"2=3"});
  EXPECT_EQ(query.At(""), (std::vector<std::string>{"", "c"}));
  EXPECT_EQ(query.At("d"), std::vector<std::string>{"% %zz%4"});
  EXPECT_TRUE(UrlUtility::ParseQueryString("?").empty());
}

TEST(LimitedQueueTest, KeepsTheLatest) {
  LimitedQueue<int> queue(3);
  queue.AddRange(std::vector{1, 2, 3, 4, 5});
  EXPECT_EQ(std::vector(queue.begin(), queue.end()), (std::vector{3, 4, 5}));
  EXPECT_THROW(LimitedQueue<int>(0), Engine::ArgumentError);
}

TEST(HashHelperTest, WritesDigestsAsHexadecimalText) {
  const auto hash = HashWriter::DigestOf(DigestKind::Md5, "abc");
  EXPECT_EQ(HashHelper::ConvertToString(hash), "900150983CD24FB0D6963F7D28E17F72");
  EXPECT_EQ(HashHelper::ConvertFromString("900150983cd24fb0d6963F7D28E17F72"), hash);
  for (const char* text : {"abc", "0g", "+1", "0x"}) {
    EXPECT_THROW(HashHelper::ConvertFromString(text), Engine::FormatError) << text;
  }
  HashWriter pieces(DigestKind::Sha1), whole(DigestKind::Sha1);
  pieces.Write("a");
  pieces.Write(1.5);
  pieces.Write(-2);
  whole.Write("a1.5-2");
  EXPECT_EQ(pieces.Finish(), whole.Finish());
}

TEST(GuidTest, ReadsEveryUsualForm) {
  const std::string text = "00112233-4455-6677-8899-aabbccddeeff";
  for (const char* form : {"00112233-4455-6677-8899-AABBCCDDEEFF", "00112233445566778899aabbccddeeff",
                           " {00112233-4455-6677-8899-aabbccddeeff} "}) {
    ASSERT_TRUE(Guid::Parse(form)) << form;
    EXPECT_EQ(Guid::Parse(form)->ToText(), text);
  }
  for (const char* form : {"", "0011223-34455-6677-8899-aabbccddeeff",
                           "0011223344556677-8899aabbccddeeffff--", "x0112233445566778899aabbccddeeff"}) {
    EXPECT_FALSE(Guid::Parse(form)) << form;
  }
  EXPECT_NE(Guid::NewGuid(), Guid::NewGuid());
}

TEST(AuthenticatedCipherTest, KeepsTextsFromReadersAndWriters) {
  const AuthenticatedCipher cipher(std::string(64, 'a')), other(std::string(64, 'b'));
  for (const std::string text : {"", "secret", "a longer text, of more than two blocks of the cipher"}) {
    const std::string encrypted = cipher.Encrypt(text);
    EXPECT_NE(encrypted, cipher.Encrypt(text));
    EXPECT_EQ(cipher.Decrypt(encrypted), text);
    EXPECT_FALSE(other.Decrypt(encrypted));
    for (size_t i = 0; i < encrypted.size(); i++) {
      std::string changed = encrypted;
      changed[i] ^= 1;
      EXPECT_FALSE(cipher.Decrypt(changed)) << "byte " << i;
      EXPECT_FALSE(cipher.Decrypt(encrypted.substr(0, i))) << "cut at " << i;
    }
  }
  EXPECT_THROW(AuthenticatedCipher("abc"), Engine::FormatError);
  EXPECT_THROW(AuthenticatedCipher(std::string(64, 'x')), Engine::FormatError);
}

TEST(AnyThreadEventTest, TakesOutTheLastEqualHandler) {
  AnyThreadEvent<std::string&> event;
  const AnyThreadEvent<std::string&>::Handler a([](std::string& order) { order += 'a'; });
  const AnyThreadEvent<std::string&>::Handler b([](std::string& order) { order += 'b'; });
  for (const auto& handler : {a, b, a}) event.Add(handler);
  event.Remove(a);
  std::string order;
  event.Raise(order);
  EXPECT_EQ(order, "ab");
}

TEST(AtomicMaximumTest, NeverLowers) {
  std::atomic<int> number = 5;
  EXPECT_EQ(RaiseToAtLeast(number, 3), 5);
  EXPECT_EQ(RaiseToAtLeast(number, 8), 8);
}

TEST(LoggingTest, HasNoLoggerWithoutAManager) {
  EXPECT_FALSE(Logging::GetLogger("Game"));
  EXPECT_FALSE(Logging::GetLogger(nullptr, "Child"));
  EXPECT_EQ(Logging::GetLogger(NullLogger::Instance(), "Child"), NullLogger::Instance());
}

}  // namespace
}  // namespace Orvex
