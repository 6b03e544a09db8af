#include <gtest/gtest.h>
#include <map>
#include <set>

#include "base/schema/built_in_types.h"
#include "base/schema/serializer_provider.h"
#include "base/support/guid.h"
#include "engine/core/error.h"

namespace Orvex {
namespace {

struct Token {};
struct Copy {};
enum class Mood { Calm, Angry };

std::vector<Serializer> TestSchemas() {
  return {Serializer::Structure<Token>(
              {7, "test", 1, "Token"},
              {Field<std::map<std::string, std::vector<int64_t>>>(12, "claims", true), Field<Guid>(0, "id")}),
          Serializer::Enumeration<Mood>({7, "test", 2, "Mood"}, {{0, "calm", 0}, {1, "angry", 1}}),
          Serializer::Structure<Copy>({7, "other", 1, "Copy"}, {})};
}

TEST(SerializerProviderTest, FindsTypesAndAllThatTheyReferTo) {
  const SerializerProvider provider({TestSchemas()});
  const Serializer* token = provider.Find(typeid(Token));
  ASSERT_TRUE(token);
  EXPECT_EQ(token->Fields[0].Key, "id") << "fields come by their numbers";
  EXPECT_EQ(provider.Find("test", "Token"), token);
  EXPECT_EQ(provider.Find(SerializerProvider::PackIds(7, 1)), token) << "the first one keeps a number";
  EXPECT_EQ(provider.Find("other", "Copy")->Type, typeid(Copy));

  const Serializer* claims = provider.Find(typeid(std::map<std::string, std::vector<int64_t>>));
  ASSERT_TRUE(claims);
  EXPECT_EQ(claims->Kind, SerializerKind::Map);
  EXPECT_EQ(provider.Find(typeid(std::vector<int64_t>))->Requires[0].Type, typeid(int64_t));
  EXPECT_EQ(provider.Find(typeid(std::optional<Mood>))->Kind, SerializerKind::Nullable);
  EXPECT_FALSE(provider.Find(typeid(std::set<int>)));
  EXPECT_FALSE(provider.Find("test", "None"));
}

TEST(SerializerProviderTest, KnowsTheBackendsOwnTypes) {
  const SerializerProvider provider({});
  const std::pair<uint32_t, std::type_index> cases[] = {
      {1, typeid(int8_t)}, {8, typeid(Guid)}, {10, typeid(std::vector<uint8_t>)}, {41, typeid(SorvelChange)}};
  for (const auto& [id, type] : cases) {
    ASSERT_TRUE(provider.Find(id)) << id;
    EXPECT_EQ(provider.Find(id)->Type, type) << id;
  }
  EXPECT_FALSE(provider.Find(typeid(uint8_t))->Descriptor);
}

TEST(SerializerTest, RefusesMembersThatCannotBeToldApart) {
  const TypeDescriptor descriptor{0, "", 99, "Bad"};
  EXPECT_THROW(Serializer::Structure<Token>(descriptor, {Field<int>(0, "a"), Field<int>(0, "b")}),
               Engine::ArgumentError);
  EXPECT_THROW(Serializer::Structure<Token>(descriptor, {Field<int>(0, "a"), Field<int>(1, "a")}),
               Engine::ArgumentError);
  EXPECT_THROW(Serializer::Enumeration<Mood>(descriptor, {{0, "a", 1}, {1, "b", 1}}), Engine::ArgumentError);
}

}  // namespace
}  // namespace Orvex
