#include <gtest/gtest.h>
#include <map>

#include "data/framework/memory_data.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

// Where an object's fields are, by name.
class FieldPlaces : public Fields {
 public:
  explicit FieldPlaces(Engine::Object& object) : _object(reinterpret_cast<char*>(&object)) {
    object.Describe(*this);
  }
  std::map<std::string, ptrdiff_t, std::less<>> Places;
  std::string Repeated;

 private:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    const ptrdiff_t place = static_cast<char*>(value.Address) - _object;
    if (!Places.try_emplace(std::string(name), place).second) Repeated = name;
  }
  char* const _object;
};

// The reader learns a class's fields from its first object, and would write beyond another one.
TEST(RecordClassesTest, AllObjectsOfAClassListTheSameFieldsOnce) {
  const MemoryData data;
  RegisterAllRecords();
  for (const AuthoredType* const type : TypeTokens::Instance().RecordClasses()) {
    const Ptr<Record> one = type->New(), other = type->New();
    const FieldPlaces fields(*one);
    EXPECT_EQ(fields.Places, FieldPlaces(*other).Places) << type->Name();
    EXPECT_EQ(fields.Repeated, "") << type->Name();
  }
}

}  // namespace
}  // namespace Zal
