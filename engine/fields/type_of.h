// TypeOf<T>(): the ValueType of T. Covers numbers, texts, enumerations, lists, dictionaries, optional values,
// shared objects, and every class that has a Describe. Other headers add their own types by specialising
// ValueTypeFor.
//
// An enumeration gets names by a function beside it, found by its argument:
//   constexpr std::array<Engine::EnumerationName, 2> DIETS = {{{1, "pl"}, {2, "mt"}}};
//   constexpr std::span<const Engine::EnumerationName> NamesOf(Diet) { return DIETS; }
#pragma once
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/fields/value_type.h"

namespace Engine {

// The operations that every type has, on top of its kind's.
template <class T, class Kind>
class ValueTypeOf : public Kind {
 public:
  using Kind::Kind;
  const std::type_info& Id() const final { return typeid(T); }
  // Lists and records are copied part by part: their own assignment would take long to compile in so many
  // files.
  void Copy(const void* from, void* to) const override {
    if constexpr (requires { this->CopyParts(from, to); }) {
      this->CopyParts(from, to);
    } else {
      *static_cast<T*>(to) = *static_cast<const T*>(from);
    }
  }

 protected:
  static T& Of(void* value) { return *static_cast<T*>(value); }
  static const T& Of(const void* value) { return *static_cast<const T*>(value); }
};

template <class T>
concept Describable = std::is_class_v<T> && requires(T& record, Fields& fields) { record.Describe(fields); };

template <class T>
struct ValueTypeFor;

template <class T>
constexpr const ValueType& TypeOf() {
  return ValueTypeFor<T>::TYPE;
}

template <class T, ValueKind KIND>
struct PlainValueType : ValueTypeOf<T, ValueType> {
  constexpr PlainValueType() : ValueTypeOf<T, ValueType>(KIND) {}
};
extern template struct PlainValueType<bool, ValueKind::Boolean>;
extern template struct PlainValueType<float, ValueKind::Float>;
extern template struct PlainValueType<double, ValueKind::Double>;
extern template struct PlainValueType<std::string, ValueKind::Text>;
template <>
struct ValueTypeFor<bool> {
  static constexpr PlainValueType<bool, ValueKind::Boolean> TYPE{};
};
template <>
struct ValueTypeFor<float> {
  static constexpr PlainValueType<float, ValueKind::Float> TYPE{};
};
template <>
struct ValueTypeFor<double> {
  static constexpr PlainValueType<double, ValueKind::Double> TYPE{};
};
template <>
struct ValueTypeFor<std::string> {
  static constexpr PlainValueType<std::string, ValueKind::Text> TYPE{};
};

template <class T, class Number, class Kind>
class NumberType : public ValueTypeOf<T, Kind> {
 public:
  constexpr explicit NumberType(ValueKind kind)
      : ValueTypeOf<T, Kind>(kind, uint8_t(sizeof(T)), std::is_signed_v<Number>) {}
  int64_t Get(const void* value) const final {
    return static_cast<int64_t>(static_cast<Number>(this->Of(value)));
  }
  bool Set(void* value, int64_t number) const final {
    const Number converted = static_cast<Number>(number);
    if (static_cast<int64_t>(converted) != number) return false;
    this->Of(value) = static_cast<T>(converted);
    return true;
  }
};
extern template class NumberType<int32_t, int32_t, IntegerType>;
extern template class NumberType<int64_t, int64_t, IntegerType>;
template <class T>
  requires(std::is_integral_v<T>)
struct ValueTypeFor<T> {
  static constexpr NumberType<T, T, IntegerType> TYPE{ValueKind::Integer};
};

template <class T>
class NamedEnumerationType : public NumberType<T, std::underlying_type_t<T>, EnumerationType> {
 public:
  constexpr NamedEnumerationType()
      : NumberType<T, std::underlying_type_t<T>, EnumerationType>(ValueKind::Enumeration) {}
  std::span<const EnumerationName> Names() const final {
    if constexpr (requires { NamesOf(T{}); }) {
      return NamesOf(T{});
    } else {
      return {};
    }
  }
};
template <class T>
  requires(std::is_enum_v<T>)
struct ValueTypeFor<T> {
  static constexpr NamedEnumerationType<T> TYPE{};
};

template <class T>
class VectorListType : public ValueTypeOf<std::vector<T>, ListType> {
 public:
  const ValueType& Element() const final { return TypeOf<T>(); }
  size_t Count(const void* list) const final { return this->Of(list).size(); }
  Value At(void* list, size_t index) const final { return {&this->Of(list)[index], TypeOf<T>()}; }
  // Growing a vector element by element takes more than twice as long to compile.
  size_t Append(void* list, size_t count) const final {
    std::vector<T>& elements = this->Of(list);
    const size_t kept = elements.size();
    std::vector<T> longer(kept + count);
    for (size_t i = 0; i < kept; i++) TypeOf<T>().Copy(&elements[i], &longer[i]);
    elements.swap(longer);
    return kept;
  }
  void Clear(void* list) const final { this->Of(list).clear(); }
};
template <class T>
struct ValueTypeFor<std::vector<T>> {
  static constexpr VectorListType<T> TYPE{};
};

// The common ones are compiled once.
extern template class VectorListType<int32_t>;
extern template class VectorListType<int64_t>;
extern template class VectorListType<float>;
extern template class VectorListType<std::string>;

template <class T>
class StandardOptionalType : public ValueTypeOf<std::optional<T>, OptionalType> {
 public:
  const ValueType& Element() const final { return TypeOf<T>(); }
  bool HasValue(const void* optional) const final { return this->Of(optional).has_value(); }
  Value Get(void* optional) const final {
    std::optional<T>& value = this->Of(optional);
    return {value ? &*value : &value.emplace(), TypeOf<T>()};
  }
  void Reset(void* optional) const final { this->Of(optional).reset(); }
};
template <class T>
struct ValueTypeFor<std::optional<T>> {
  static constexpr StandardOptionalType<T> TYPE{};
};

// Any associative container with insert-or-get by key: std::map, std::unordered_map and the like.
template <class Map>
class MapType : public ValueTypeOf<Map, DictionaryType> {
  using K = typename Map::key_type;
  using V = typename Map::mapped_type;

 public:
  const ValueType& Key() const final { return TypeOf<K>(); }
  const ValueType& Element() const final { return TypeOf<V>(); }
  size_t Count(const void* dictionary) const final { return this->Of(dictionary).size(); }
  Value Insert(void* dictionary, const std::function<void(Value)>& fill) const final {
    K key{};
    fill({&key, TypeOf<K>()});
    return {&this->Of(dictionary)[std::move(key)], TypeOf<V>()};
  }
  void ForEach(void* dictionary, const std::function<void(Value, Value)>& visit) const final {
    for (auto& [key, value] : this->Of(dictionary))
      visit({const_cast<K*>(&key), TypeOf<K>()}, {&value, TypeOf<V>()});
  }
  void Clear(void* dictionary) const final { this->Of(dictionary).clear(); }
};
template <class T>
concept MapLike = requires {
  typename T::key_type;
  typename T::mapped_type;
};
template <class T>
  requires MapLike<T>
struct ValueTypeFor<T> {
  static constexpr MapType<T> TYPE{};
};

template <class T>
class DescribedType : public ValueTypeOf<T, RecordType> {
 public:
  void Describe(void* record, Fields& fields) const final { this->Of(record).Describe(fields); }
};
template <class T>
  requires(Describable<T> && !MapLike<T>)
struct ValueTypeFor<T> {
  static constexpr DescribedType<T> TYPE{};
};

template <class T>
class SharedObjectType : public ValueTypeOf<Ptr<T>, SharedType> {
 public:
  const std::type_info& Target() const final { return typeid(T); }
  Object* Get(const void* pointer) const final { return this->Of(pointer).Get(); }
  bool Set(void* pointer, const Ptr<Object>& object) const final {
    Ptr<T> converted = object.template As<T>();
    if (object && !converted) return false;
    this->Of(pointer) = std::move(converted);
    return true;
  }
  Ptr<Object> New() const final {
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
      return Engine::New<T>();
    } else {
      return nullptr;
    }
  }
};
template <class T>
struct ValueTypeFor<Ptr<T>> {
  static constexpr SharedObjectType<T> TYPE{};
};

}  // namespace Engine
