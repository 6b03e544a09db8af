#include "base/schema/serializer_provider.h"

#include "base/schema/built_in_types.h"

namespace Orvex {

SerializerProvider::SerializerProvider(const std::vector<std::vector<Serializer>>& modules) {
  for (Serializer& serializer : BuiltInSchemas()) Add(std::move(serializer));
  for (const std::vector<Serializer>& module : modules) {
    for (const Serializer& serializer : module) Add(serializer);
  }
  AddRequired();
}

void SerializerProvider::Add(Serializer serializer) {
  const Serializer& added = _serializers.emplace_back(std::move(serializer));
  _byType.try_emplace(added.Type, &added);
  if (!added.Descriptor) return;
  const TypeDescriptor& known = *added.Descriptor;
  _byId.try_emplace(PackIds(known.PrefixId, known.Id), &added);
  _byKey.try_emplace({known.PrefixKey, known.Key}, &added);
}

void SerializerProvider::AddRequired() {
  // The list grows on the way: what is added here may refer to more.
  for (size_t i = 0; i < _serializers.size(); i++) {
    for (const TypeReference& required : _serializers[i].Requires) {
      if (required.Describe && !_byType.contains(required.Type)) Add(required.Describe());
    }
  }
}

const Serializer* SerializerProvider::Find(std::type_index type) const {
  const auto found = _byType.find(type);
  return found == _byType.end() ? nullptr : found->second;
}

const Serializer* SerializerProvider::Find(uint32_t packedId) const {
  const auto found = _byId.find(packedId);
  return found == _byId.end() ? nullptr : found->second;
}

const Serializer* SerializerProvider::Find(const std::string& prefixKey, const std::string& key) const {
  const auto found = _byKey.find({prefixKey, key});
  return found == _byKey.end() ? nullptr : found->second;
}

}  // namespace Orvex
