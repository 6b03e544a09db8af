#include "core/params/parameters.h"

#include <gtest/gtest.h>

#include "core/logging/log_handler.h"
#include "core/params/parameters_validator.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"
#include "engine/testing/expected_mistake.h"

namespace Zal {
namespace {

using Engine::New;
using Engine::Ptr;

struct Greeter {
  virtual ~Greeter() = default;
  virtual std::string Greet() const = 0;
};
struct Animal : Engine::Object {};
struct Parrot : Animal, Greeter {
  std::string Greet() const override { return "hello"; }
};
enum class Mode : uint8_t { None, Raid };

constexpr Key<int64_t> NUMBER = "number";
constexpr Key<std::string> TEXT = "text";

template <class T, class KeyType>
concept IsReadAs = requires(Parameters bag, KeyType key) { bag.getParam<T>(key); };
static_assert(IsReadAs<int64_t, Key<int64_t>> && !IsReadAs<int32_t, Key<int64_t>>);

TEST(CrcTest, FollowsTheStandard) {
  static_assert(Crc::ToUInt("123456789") == 0xCBF43926);
  static_assert(Crc::ToUInt("") == 0);
  EXPECT_EQ(Crc::ToUInt("\xC3\xA9"), 0x0E048D3Eu);
  const std::vector<uint8_t> bytes = {'1', '2', '3', '4', '5', '6', '7', '8', '9'};
  const std::span all(bytes);
  EXPECT_EQ(Orvex::Crc::Calculate(all.subspan(4), Orvex::Crc::Calculate(all.first(4))), 0xCBF43926);
}

TEST(ParametersTest, TheFirstAddAndTheLastSetWin) {
  Parameters bag;
  EXPECT_TRUE(bag.IsEmpty());
  bag.addParam(NUMBER, 1);
  bag.addParam(NUMBER, 2);
  EXPECT_EQ(bag.getParam(NUMBER), 1);
  EXPECT_EQ(bag.getParam<int64_t>(Crc::ToUInt("number")), 1);
  bag.setParam<int64_t>(std::string("number"), 2);
  EXPECT_EQ(bag.getParam(NUMBER), 2);
  bag.setParam<std::string>("number", "two");
  EXPECT_TRUE(bag.isParamType<std::string>(NUMBER));
}

TEST(ParametersTest, TextsAreKeptHoweverTheyAreGiven) {
  Parameters bag;
  std::string given = "a text";
  bag.addParam(TEXT, std::string_view(given));
  given = "others";
  EXPECT_EQ(bag.getParam(TEXT), "a text");
  bag.setParam(TEXT, "in place");
  EXPECT_EQ(bag.getParam(TEXT), "in place");
}

TEST(ParametersTest, AValueOfAnotherTypeReadsAsTheTypesDefaultAndIsAMistake) {
  const Engine::ExpectedMistake mistake("The parameter k holds a int and is read as a long.");
  const Engine::ExpectedMistake others("is read as a");
  Parameters bag;
  bag.addParam<int32_t>("k", 5);
  bag.addParam<Mode>("mode", Mode::Raid);
  EXPECT_EQ(bag.getParam<int64_t>("k"), 0);
  EXPECT_EQ(bag.getParam<int64_t>("k", 7), 0);
  EXPECT_EQ(bag.getParam<std::string>("k"), "");
  EXPECT_EQ(bag.getParam<int32_t>("missing", 7), 7);
  EXPECT_EQ(bag.getParam<uint8_t>("mode"), 0);
  EXPECT_EQ(bag.getParam<Mode>("mode"), Mode::Raid);
  EXPECT_EQ(bag.getParam<Mode>("missing"), Mode::None);

  int64_t value = 3;
  EXPECT_TRUE(bag.TryGetValue("k", value));
  EXPECT_EQ(value, 0);
  EXPECT_FALSE(bag.TryGetValue("missing", value, 7));
  EXPECT_EQ(value, 7);
  EXPECT_FALSE(bag.TryGetValue("missing", value));
  EXPECT_EQ(value, 0);
}

TEST(ParametersTest, AReferenceReadsAsOneToABaseClassOrInterface) {
  Parameters bag;
  const Ptr<Parrot> parrot = New<Parrot>();
  bag.addParam<Ptr<Parrot>>("parrot", parrot);
  bag.addParam<Ptr<Animal>>("animal", New<Animal>());
  EXPECT_EQ(bag.getParam<Ptr<Animal>>("parrot"), parrot);
  EXPECT_EQ(bag.getParam<Ptr<Engine::Object>>("parrot"), parrot);
  EXPECT_EQ(bag.getParam<Ptr<Greeter>>("parrot")->Greet(), "hello");
  EXPECT_TRUE(bag.isParamType<Ptr<Parrot>>("parrot"));
  EXPECT_FALSE(bag.isParamType<Ptr<Animal>>("parrot"));
  EXPECT_EQ(bag.getParam<Ptr<Greeter>>("missing"), nullptr);
  bag.addParam<Ptr<Animal>>("none", nullptr);
  EXPECT_EQ(bag.getParam<Ptr<Greeter>>("none"), nullptr);

  const Engine::ExpectedMistake mistake("The parameter animal holds a Ptr");
  EXPECT_EQ(bag.getParam<Ptr<Greeter>>("animal"), nullptr);
}

class Perch : public Engine::Component, public Greeter {
  std::string Greet() const override { return "sit down"; }
};

TEST(ParametersTest, ASceneReferenceReadsAsNoneWhenItsTargetIsGone) {
  Engine::World world;
  Parameters bag;
  Perch& perch = world.AddObject("Tree").Add<Perch>();
  bag.addParam<Engine::Ref<Perch>>("perch", perch);
  EXPECT_EQ(bag.getParam<Engine::Ref<Engine::Component>>("perch"), Engine::Ref(perch));
  EXPECT_EQ(bag.getParam<Engine::Ref<Greeter>>("perch")->Greet(), "sit down");
  world.DestroyNow(perch);
  EXPECT_EQ(bag.getParam<Engine::Ref<Greeter>>("perch"), nullptr);
}

TEST(ParametersTest, CopiesAndMergesKeepWhatIsThere) {
  const auto source = New<Parameters>();
  source->addParam<int>("a", 1);
  source->addParam<int>("b", 2);
  const auto target = New<Parameters>();
  target->addParam<int>("b", 5);
  target->MergeParameter(source);
  target->MergeParameter(nullptr);
  EXPECT_EQ(target->getParam<int>("a"), 1);
  EXPECT_EQ(target->getParam<int>("b"), 5);

  Parameters copy(source);
  source->setParam<int>("a", 9);
  EXPECT_EQ(copy.getParam<int>("a"), 1);
  EXPECT_TRUE(Parameters(nullptr).IsEmpty());
}

TEST(ParametersValidatorTest, LogsWhatTheReceiverMisses) {
  std::string errors;
  Engine::Listeners listeners;
  listeners.Add(LogHandler::OnLogError,
                [&](const std::string&, const std::string& text) { errors += text + "\n"; });
  Parameters bag;
  bag.addParam<int>("a", 1);
  bag.addParam<int>("c", 1);

  EXPECT_TRUE(ParametersValidator::WarnIfAnyParamsMissing(bag, {"a", "c"}, "Screen"));
  EXPECT_TRUE(ParametersValidator::WarnIfMissingMutuallyExclusiveParams(bag, {"a", "b"}, "Screen"));
  EXPECT_EQ(errors, "");
  EXPECT_FALSE(ParametersValidator::WarnIfAnyParamsMissing(bag, {"x", "a", "y"}, "Screen"));
  EXPECT_FALSE(ParametersValidator::WarnIfAnyParamsMissing(bag, {}, "Screen "));
  EXPECT_FALSE(ParametersValidator::WarnIfMissingMutuallyExclusiveParams(bag, {"a", "b", "c"}, "Screen"));
  EXPECT_FALSE(ParametersValidator::WarnIfMissingMutuallyExclusiveParams(bag, {"x", "y"}, "Screen"));
  EXPECT_EQ(
      errors,
      "Screen parameter error : Missing parameter : x\n"
      "Screen parameter error : Missing parameter : y\n"
      "Screen requested validation of an empty Parameters list\n"
      "Screen parameter error : Parameters had multiple amongst mutually exclusive params : a,b,c\n"
      "Screen parameter error : Parameters had none amongst mutually exclusive necessary params : x,y\n");
}

}  // namespace
}  // namespace Zal
