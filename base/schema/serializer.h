// Describes a data type of the backend platform: the identifiers under which the backend knows it, its fields
// or members, and the types that it refers to. A module lists its schema types in a function of its own:
//
//   std::vector<Serializer> TokenSchemas() {
//     return {Serializer::Structure<Token>({0, "sorvel", 50, "Token"},
//                                          {Field<std::string>(0, "guid"), Field<int64_t>(10, "owner")})};
//   }
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <typeindex>
#include <vector>

namespace Orvex {

struct Serializer;

// A type that a schema refers to. Collections, maps and optional values describe themselves; others need an
// entry of their own.
struct TypeReference {
  template <class T>
  static TypeReference Of();

  std::type_index Type;
  Serializer (*Describe)() = nullptr;
};

// The namespace's and the type's own numbers and keys.
struct TypeDescriptor {
  uint16_t PrefixId;
  std::string PrefixKey;
  uint16_t Id;
  std::string Key;
};

struct FieldDescriptor {
  uint16_t Id;
  std::string Key;
  TypeReference Type;
  bool Optional;
};
template <class T>
FieldDescriptor Field(uint16_t id, std::string key, bool optional = false) {
  return {id, std::move(key), TypeReference::Of<T>(), optional};
}

struct EnumValueDescriptor {
  uint16_t Id;
  std::string Key;
  int64_t Value;
};

enum class SerializerKind { Primitive, Nullable, Structure, Enumeration, Union, Collection, Map };

struct Serializer {
  // Fields come out by ascending id. Throws ArgumentError for an id or key that is there twice.
  template <class T>
  static Serializer Structure(TypeDescriptor descriptor, std::vector<FieldDescriptor> fields) {
    return OfFields({typeid(T), SerializerKind::Structure, std::move(descriptor), std::move(fields)});
  }
  // Throws ArgumentError for an id, key or value that is there twice.
  template <class T>
  static Serializer Enumeration(TypeDescriptor descriptor, std::vector<EnumValueDescriptor> values) {
    return OfValues({typeid(T),
                     SerializerKind::Enumeration,
                     std::move(descriptor),
                     {},
                     std::move(values),
                     {TypeReference::Of<std::optional<T>>()}});
  }
  // A value of any of several schema types.
  template <class T>
  static Serializer Union() {
    return {typeid(T), SerializerKind::Union};
  }

  std::type_index Type;
  SerializerKind Kind;
  std::optional<TypeDescriptor> Descriptor{};
  std::vector<FieldDescriptor> Fields{};
  std::vector<EnumValueDescriptor> Values{};
  std::vector<TypeReference> Requires{};

 private:
  static Serializer OfFields(Serializer serializer);
  static Serializer OfValues(Serializer serializer);
};

template <class T>
concept MapType = requires { typename T::mapped_type; };
template <class T>
concept CollectionType = !MapType<T> && !std::is_same_v<T, std::string> && requires(const T& list) {
  typename T::value_type;
  list.begin();
};
template <class T>
concept NullableType = requires(T& value) {
  typename T::value_type;
  value.has_value();
  value.reset();
};

template <class T>
TypeReference TypeReference::Of() {
  if constexpr (MapType<T>) {
    return {typeid(T), []() -> Serializer {
              using K = typename T::key_type;
              using V = typename T::mapped_type;
              return {typeid(T), SerializerKind::Map, {}, {}, {}, {Of<K>(), Of<V>()}};
            }};
  } else if constexpr (CollectionType<T>) {
    return {typeid(T), []() -> Serializer {
              return {typeid(T), SerializerKind::Collection, {}, {}, {}, {Of<typename T::value_type>()}};
            }};
  } else if constexpr (NullableType<T>) {
    return {typeid(T), []() -> Serializer { return {typeid(T), SerializerKind::Nullable}; }};
  } else {
    return {typeid(T)};
  }
}

}  // namespace Orvex
