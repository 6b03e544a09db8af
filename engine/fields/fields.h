// The visitor to which a type lists its fields, once, in Describe:
//
//   void Animal::Describe(Fields& fields) {
//     fields("n", Name);
//     fields("d", Eats);
//     fields("s", Speed, Optional{});
//   }
//
// Readers, writers, templates and copies each implement Visit in one .cpp. A subclass also calls its base's
// Describe, mostly after its own fields. All objects of a class list the same fields, each at the same place
// within the object, and Describe does nothing else: a reader may learn the fields from one object
// (engine/fields/field_table.h).
#pragma once
#include <string_view>

#include "engine/fields/type_of.h"
#include "engine/fields/value_type.h"

namespace Engine {

// How many elements a list gets in a template that is built from the fields.
struct Count {
  int Value;
};
// The field may be missing where others must be there.
struct Optional {};
// A template that leaves this reference empty is broken, and says so.
struct Required {};

// A built template puts the component on the same object instead of a child of its own.
struct OnSameObject {};
// A built template leaves this reference empty: it is set by code, or refers to something outside.
struct LeftEmpty {};

struct FieldOptions {
  constexpr FieldOptions() = default;
  constexpr FieldOptions(Count count) : ListCount(count.Value) {}
  constexpr FieldOptions(Optional) : IsOptional(true) {}
  constexpr FieldOptions(Required) : IsRequired(true) {}
  constexpr FieldOptions(OnSameObject) : IsOnSameObject(true) {}
  constexpr FieldOptions(LeftEmpty) : IsLeftEmpty(true) {}
  int ListCount = -1;  // not given: the list stays as it is
  bool IsOptional = false;
  bool IsRequired = false;
  bool IsOnSameObject = false;
  bool IsLeftEmpty = false;
};

inline constexpr FieldOptions NO_OPTIONS;

// Keeps the making of a std::string_view out of the many files that list fields.
struct FieldName {
  FieldName(const char* text) : Start(text), Length(__builtin_strlen(text)) {}
  FieldName(std::string_view text);
  const char* Start;
  size_t Length;
};

class Fields {
 public:
  virtual ~Fields() = default;

  template <class T>
  void operator()(FieldName name, T& field, const FieldOptions& options = NO_OPTIONS) {
    List(name, &field, TypeOf<T>(), options);
  }

 protected:
  virtual void Visit(std::string_view name, Value value, const FieldOptions& options) = 0;

 private:
  void List(const FieldName& name, void* field, const ValueType& type, const FieldOptions& options);
};

}  // namespace Engine
