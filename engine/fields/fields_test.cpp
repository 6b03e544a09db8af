#include "engine/fields/fields.h"

#include <array>
#include <gtest/gtest.h>
#include <map>

#include "engine/fields/field_table.h"
#include "engine/math/vector.h"

namespace Engine {
namespace {

enum class Diet : uint8_t { Plants = 1, Meat = 2 };
constexpr std::array<EnumerationName, 2> DIETS = {{{1, "pl"}, {2, "mt"}}};
constexpr std::span<const EnumerationName> NamesOf(Diet) { return DIETS; }

struct Animal : Object {
  void Describe(Fields& fields) override {
    fields("n", Name);
    fields("d", Eats);
    fields("s", Speed, Optional{});
    fields("c", Children);
    fields("b", Best);
    fields("l", Lengths);
  }
  std::string Name;
  Diet Eats = Diet::Plants;
  int16_t Speed = 0;
  std::vector<Ptr<Animal>> Children;
  std::optional<Vector2> Best;
  std::map<std::string, float> Lengths;
};

// Writes what it sees, so that each kind is walked through its type's operations alone.
class Printer : public Fields {
 public:
  std::string Text;

 protected:
  void Visit(std::string_view name, Value value, const FieldOptions& options) override {
    Text += std::string(name) + (options.IsOptional ? "?" : "") + "=";
    Print(value);
    Text += " ";
  }

 private:
  void Print(Value value) {
    switch (value.Type.Kind) {
      case ValueKind::Text:
        Text += value.As<std::string>();
        break;
      case ValueKind::Float:
        Text += std::to_string(int(value.As<float>()));
        break;
      case ValueKind::Integer:
        Text += std::to_string(value.TypeAs<IntegerType>().Get(value.Address));
        break;
      case ValueKind::Enumeration: {
        const auto& type = value.TypeAs<EnumerationType>();
        for (const auto& [number, name] : type.Names()) {
          if (number == type.Get(value.Address)) Text += name;
        }
        break;
      }
      case ValueKind::List: {
        const auto& type = value.TypeAs<ListType>();
        Text += "[";
        for (size_t i = 0; i < type.Count(value.Address); i++) Print(type.At(value.Address, i));
        Text += "]";
        break;
      }
      case ValueKind::Shared:
        if (Object* target = value.TypeAs<SharedType>().Get(value.Address)) target->Describe(*this);
        break;
      case ValueKind::Optional:
        Text += value.TypeAs<OptionalType>().HasValue(value.Address) ? "some" : "none";
        break;
      case ValueKind::Dictionary:
        value.TypeAs<DictionaryType>().ForEach(value.Address, [this](Value key, Value element) {
          Print(key);
          Text += ":";
          Print(element);
        });
        break;
      default:
        FAIL() << "an unexpected kind";
    }
  }
};

TEST(FieldsTest, AVisitorSeesEveryKindWithoutKnowingTheType) {
  Animal animal;
  animal.Name = "ox";
  animal.Lengths["tail"] = 2;
  animal.Children = {New<Animal>(), nullptr};
  animal.Children[0]->Eats = Diet::Meat;
  Printer printer;
  animal.Describe(printer);
  EXPECT_EQ(printer.Text, "n=ox d=pl s?=0 c=[n= d=mt s?=0 c=[] b=none l= ] b=none l=tail:2 ");
}

TEST(FieldsTest, NumbersThatDontFitAreRefused) {
  int16_t number = 7;
  const auto& type = static_cast<const IntegerType&>(TypeOf<int16_t>());
  EXPECT_FALSE(type.Set(&number, 40000));
  EXPECT_EQ(number, 7);
  EXPECT_TRUE(type.Set(&number, -40));
  EXPECT_EQ(number, -40);
}

TEST(FieldsTest, ASharedFieldTakesOnlyItsOwnKindOfObject) {
  Ptr<Animal> animal;
  const auto& type = static_cast<const SharedType&>(TypeOf<Ptr<Animal>>());
  EXPECT_FALSE(type.Set(&animal, std::make_shared<Object>()));
  EXPECT_TRUE(type.Set(&animal, type.New()));
  EXPECT_TRUE(animal);
}

TEST(FieldsTest, FieldsAreFoundByNameInObjectsOfTheClassThatWasLearned) {
  Animal learned, other;
  FieldTable table(&learned, [&](Fields& fields) { learned.Describe(fields); });
  for (const int round : {1, 2}) {
    FieldTable::Field* const name = table.FindAfter(table.Start(), "n");
    ASSERT_TRUE(name);
    EXPECT_EQ(name->In(&other).Address, &other.Name);
    EXPECT_EQ(table.FindAfter(*name, round == 1 ? "l" : "s")->In(&other).Address,
              round == 1 ? static_cast<void*>(&other.Lengths) : &other.Speed);
    EXPECT_FALSE(table.FindAfter(*name, "nn"));
    EXPECT_FALSE(table.FindAfter(*name, ""));
  }
}

}  // namespace
}  // namespace Engine
