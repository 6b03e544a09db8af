// Where the fields of a class are within its objects, for readers that come with a field's name. It is
// learned from one object of the class, and then serves all others without calling their Describe.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/fields/fields.h"

namespace Engine {

// Belongs to one thread, since looking a field up changes what is tried first the next time.
class FieldTable : Fields {
 public:
  struct Field {
    std::string Name;
    const ValueType* Type = nullptr;
    ptrdiff_t Offset = 0;
    Field* Follower = nullptr;  // the field that was found after this one the last time

    Value In(void* object) const { return {static_cast<char*>(object) + Offset, *Type}; }
  };

  // `describe` calls the object's Describe.
  FieldTable(void* object, const std::function<void(Fields&)>& describe);
  FieldTable(const FieldTable&) = delete;
  FieldTable& operator=(const FieldTable&) = delete;

  // What to find the first field after.
  Field& Start() { return _start; }
  // The field of this name, or none. The names in a text mostly follow each other as they did in the last
  // text of that class, so that one comparison is enough.
  Field* FindAfter(Field& last, std::string_view name) {
    return last.Follower && last.Follower->Name == name ? last.Follower : Search(last, name);
  }

 private:
  void Visit(std::string_view name, Value value, const FieldOptions&) override;
  Field* Search(Field& last, std::string_view name);

  char* const _object;
  Field _start;
  std::vector<Field> _fields;
};

}  // namespace Engine
