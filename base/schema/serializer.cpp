#include "base/schema/serializer.h"

#include <algorithm>
#include <set>

#include "base/values/text.h"
#include "engine/core/error.h"

namespace Orvex {

namespace {

template <class Members, class Property>
void CheckUnique(const Serializer& serializer, const Members& members, Property property,
                 std::string_view what) {
  std::set<std::decay_t<decltype(members.front().*property)>> seen;
  for (const auto& member : members) {
    if (seen.insert(member.*property).second) continue;
    throw Engine::ArgumentError(Format("Two members of \"{0}\" have the {1} \"{2}\".",
                                       serializer.Descriptor->Key, what, member.*property));
  }
}

}  // namespace

Serializer Serializer::OfFields(Serializer serializer) {
  std::vector<FieldDescriptor>& fields = serializer.Fields;
  CheckUnique(serializer, fields, &FieldDescriptor::Id, "id");
  CheckUnique(serializer, fields, &FieldDescriptor::Key, "key");
  std::sort(fields.begin(), fields.end(), [](const auto& a, const auto& b) { return a.Id < b.Id; });
  for (const FieldDescriptor& field : fields) serializer.Requires.push_back(field.Type);
  return serializer;
}

Serializer Serializer::OfValues(Serializer serializer) {
  CheckUnique(serializer, serializer.Values, &EnumValueDescriptor::Id, "id");
  CheckUnique(serializer, serializer.Values, &EnumValueDescriptor::Key, "key");
  CheckUnique(serializer, serializer.Values, &EnumValueDescriptor::Value, "value");
  return serializer;
}

}  // namespace Orvex
