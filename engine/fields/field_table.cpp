#include "engine/fields/field_table.h"

namespace Engine {

FieldTable::FieldTable(void* object, const std::function<void(Fields&)>& describe)
    : _object(static_cast<char*>(object)) {
  describe(*this);
}

void FieldTable::Visit(std::string_view name, Value value, const FieldOptions&) {
  _fields.push_back({std::string(name), &value.Type, static_cast<char*>(value.Address) - _object});
}

FieldTable::Field* FieldTable::Search(Field& last, std::string_view name) {
  for (Field& field : _fields) {
    if (field.Name == name) return last.Follower = &field;
  }
  return nullptr;
}

}  // namespace Engine
