// All schema types that the client knows: the built-in ones, those of the modules, and every collection and
// map that these refer to. Never changes; any thread may read it.
#pragma once
#include <deque>
#include <map>
#include <unordered_map>

#include "base/schema/serializer.h"

namespace Orvex {

class SerializerProvider {
 public:
  // Where two types claim the same C++ type, number or key, the first one keeps it; the built-in ones come
  // first.
  explicit SerializerProvider(const std::vector<std::vector<Serializer>>& modules);
  SerializerProvider(const SerializerProvider&) = delete;
  SerializerProvider& operator=(const SerializerProvider&) = delete;

  // Each answers none for what it doesn't know.
  const Serializer* Find(std::type_index type) const;
  const Serializer* Find(uint32_t packedId) const;
  const Serializer* Find(const std::string& prefixKey, const std::string& key) const;

  static constexpr uint32_t PackIds(uint16_t prefixId, uint16_t id) { return uint32_t(prefixId) << 16 | id; }

 private:
  void Add(Serializer serializer);
  void AddRequired();

  std::deque<Serializer> _serializers;
  std::unordered_map<std::type_index, const Serializer*> _byType;
  std::unordered_map<uint32_t, const Serializer*> _byId;
  std::map<std::pair<std::string, std::string>, const Serializer*> _byKey;
};

}  // namespace Orvex
