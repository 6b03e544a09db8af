#include "base/schema/built_in_types.h"

#include <any>
#include <map>
#include <set>

#include "base/support/guid.h"

namespace Orvex {

namespace {

// A type that the backend knows by this number and key.
template <class T>
Serializer Known(uint16_t id, std::string key, SerializerKind kind = SerializerKind::Primitive,
                 std::vector<TypeReference> requires_ = {}) {
  return {typeid(T), kind, TypeDescriptor{0, "", id, std::move(key)}, {}, {}, std::move(requires_)};
}

// A type that only this side has.
template <class T>
Serializer Own() {
  return {typeid(T), SerializerKind::Primitive};
}

template <class... T>
void AddNullable(std::vector<Serializer>& schemas) {
  (schemas.push_back(TypeReference::Of<std::optional<T>>().Describe()), ...);
}

}  // namespace

std::vector<Serializer> BuiltInSchemas() {
  const TypeReference any = TypeReference::Of<std::any>();
  std::vector<Serializer> schemas = {
      Known<bool>(0, "bool"),
      Known<int8_t>(1, "byte"),
      Own<uint8_t>(),
      Known<int16_t>(2, "short"),
      Own<uint16_t>(),
      Known<int32_t>(3, "int"),
      Own<uint32_t>(),
      Known<int64_t>(4, "long"),
      Own<uint64_t>(),
      Known<float>(5, "float"),
      Known<double>(6, "double"),
      Known<char16_t>(7, "char"),
      Known<Guid>(8, "uuid"),
      Known<std::string>(9, "string"),
      Known<std::vector<uint8_t>>(10, "bytes"),
      Serializer::Union<std::any>(),
      Known<std::vector<std::any>>(11, "list", SerializerKind::Collection, {any}),
      Known<std::set<std::any>>(12, "set", SerializerKind::Collection, {any}),
      Known<std::map<std::any, std::any>>(13, "map", SerializerKind::Map, {any, any}),
      Serializer::Structure<SorvelVoid>({0, "sorvel", 40, "SorvelVoid"}, {}),
      Serializer::Structure<SorvelChange>(
          {0, "sorvel", 41, "SorvelChange"},
          {Field<std::string>(0, "username"), Field<int64_t>(1, "timeMillis")}),
      Serializer::Structure<SorvelKind>({0, "sorvel", 42, "SorvelKind"},
                                        {Field<std::string>(0, "val"), Field<std::string>(1, "id")})};
  AddNullable<bool, int8_t, uint8_t, int16_t, uint16_t, int32_t, uint32_t, int64_t, uint64_t, float, double,
              char16_t, Guid>(schemas);
  return schemas;
}

}  // namespace Orvex
