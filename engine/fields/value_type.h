// What a reader, writer, template or copier must know of a field's type, without knowing the type when it is
// compiled: its kind, and the few operations of that kind. Types are found with TypeOf<T>().
#pragma once
#include <cstddef>
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/ptr.h"

namespace Engine {

class Fields;
class Object;

enum class ValueKind : uint8_t {
  Boolean,
  Integer,      // IntegerType
  Enumeration,  // EnumerationType
  Float,
  Double,
  Text,
  Vector,          // VectorType: vectors, colours, rotations
  List,            // ListType
  Dictionary,      // DictionaryType
  Optional,        // OptionalType
  Record,          // RecordType: a value with fields of its own
  Shared,          // SharedType: a Ptr
  SceneReference,  // SceneReferenceType: a Ref
  Template,        // a template of another screen or part
  Link,            // names a record of authored data or a content asset by its id
  Other            // whatever a reader knows by its Id alone
};

class ValueType {
 public:
  constexpr explicit ValueType(ValueKind kind) : Kind(kind) {}
  virtual const std::type_info& Id() const = 0;
  virtual void Copy(const void* from, void* to) const = 0;
  const ValueKind Kind;

 protected:
  ~ValueType() = default;
};

// One field's value: where it is and what it is.
struct Value {
  void* Address;
  const ValueType& Type;

  template <class T>
  T& As() const {
    return *static_cast<T*>(Address);
  }
  // The type's operations, as in value.TypeAs<ListType>().Count(value.Address).
  template <class Kind>
  const Kind& TypeAs() const {
    return static_cast<const Kind&>(Type);
  }
};

class IntegerType : public ValueType {
 public:
  constexpr IntegerType(ValueKind kind, uint8_t size, bool isSigned)
      : ValueType(kind), Size(size), Signed(isSigned) {}
  // Unsigned 64-bit values above the signed range come out negative, and go back in unchanged.
  virtual int64_t Get(const void* value) const = 0;
  // Leaves the value alone and answers false when the number doesn't fit.
  virtual bool Set(void* value, int64_t number) const = 0;
  const uint8_t Size;
  const bool Signed;
};

struct EnumerationName {
  int64_t Number;
  std::string_view Name;
};

class EnumerationType : public IntegerType {
 public:
  using IntegerType::IntegerType;
  // The names of the members that have one; empty when the enumeration is always written as a number.
  virtual std::span<const EnumerationName> Names() const = 0;
};

class VectorType : public ValueType {
 public:
  constexpr explicit VectorType(std::string_view names) : ValueType(ValueKind::Vector), Names(names) {}
  // One letter per component, in the order in which the floats lie in memory.
  const std::string_view Names;
  float* Components(void* value) const { return static_cast<float*>(value); }
};

class ListType : public ValueType {
 public:
  constexpr ListType() : ValueType(ValueKind::List) {}
  virtual const ValueType& Element() const = 0;
  virtual size_t Count(const void* list) const = 0;
  virtual Value At(void* list, size_t index) const = 0;
  // Adds new elements at the end, all in one go, and answers the place of the first.
  virtual size_t Append(void* list, size_t count) const = 0;
  virtual void Clear(void* list) const = 0;

 protected:
  void CopyParts(const void* from, void* to) const;
};

class DictionaryType : public ValueType {
 public:
  constexpr DictionaryType() : ValueType(ValueKind::Dictionary) {}
  virtual const ValueType& Key() const = 0;
  virtual const ValueType& Element() const = 0;
  virtual size_t Count(const void* dictionary) const = 0;
  // The value under a key, which is given by calling `fill` with a new key; a value that is there already is
  // kept.
  virtual Value Insert(void* dictionary, const std::function<void(Value key)>& fill) const = 0;
  virtual void ForEach(void* dictionary, const std::function<void(Value key, Value value)>& visit) const = 0;
  virtual void Clear(void* dictionary) const = 0;
};

class OptionalType : public ValueType {
 public:
  constexpr OptionalType() : ValueType(ValueKind::Optional) {}
  virtual const ValueType& Element() const = 0;
  virtual bool HasValue(const void* optional) const = 0;
  virtual Value Get(void* optional) const = 0;  // sets it to a new value when it has none
  virtual void Reset(void* optional) const = 0;
};

class RecordType : public ValueType {
 public:
  constexpr RecordType() : ValueType(ValueKind::Record) {}
  virtual void Describe(void* record, Fields& fields) const = 0;

 protected:
  void CopyParts(const void* from, void* to) const;
};

class SharedType : public ValueType {
 public:
  constexpr SharedType() : ValueType(ValueKind::Shared) {}
  // The type that the pointer is declared to point to.
  virtual const std::type_info& Target() const = 0;
  virtual Object* Get(const void* pointer) const = 0;
  // Answers false, and changes nothing, when the object isn't of the declared type. None is always taken.
  virtual bool Set(void* pointer, const Ptr<Object>& object) const = 0;
  // A new object of the declared type, or none when that is abstract.
  virtual Ptr<Object> New() const = 0;
};

}  // namespace Engine
