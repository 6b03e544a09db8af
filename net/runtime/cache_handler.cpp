#include "net/runtime/cache_handler.h"

#include "base/values/text.h"
#include "engine/fields/fields.h"
#include "net/runtime/build_information.h"

namespace OrvexNet {

void CacheMetadata::Describe(Engine::Fields& fields) {
  fields("GameVersion", GameVersion);
  fields("DataVersion", DataVersion);
  fields("FormatVersion", FormatVersion);
}

std::string CacheKey::Name() const { return _type ? Engine::ReadableTypeName(_type->name()) : _name; }

CacheDeclarations::CacheDeclarations(const std::vector<CacheModule>& modules) {
  for (const CacheModule& module : modules) {
    for (const CacheableType& type : module.Types) {
      if (!_types.emplace(type.Name(), type).second)
        throw Engine::InvalidOperation(
            Orvex::Format("The cacheable type {0} is declared twice.", type.Name()));
    }
    _observers.insert(_observers.end(), module.Observers.begin(), module.Observers.end());
  }
}

const CacheableType* CacheDeclarations::Find(const std::string& name) const {
  const auto type = _types.find(name);
  return type == _types.end() ? nullptr : &type->second;
}

const CacheableType* CacheDeclarations::Find(std::type_index type) const {
  const CacheableType* found = Find(Engine::ReadableTypeName(type.name()));
  return found && found->Type == type ? found : nullptr;
}

TypeCacheHandler::TypeCacheHandler(const CacheableType* type, const BuildInformation& build)
    : _type(type && type->Behavior ? *type : throw Engine::InvalidOperation("The type isn't cacheable.")),
      _gameVersion(build.CompositeVersion) {}

CacheMetadata TypeCacheHandler::Metadata() const {
  return {_gameVersion, _type.Versions.DataVersion ? _type.Versions.DataVersion() : "",
          _type.Versions.FormatVersion};
}

bool TypeCacheHandler::IsValidForType(const CacheMetadata& stored) const {
  const CacheMetadata present = Metadata();
  return stored.FormatVersion == present.FormatVersion && stored.DataVersion == present.DataVersion &&
         (!_type.Versions.Validate || _type.Versions.Validate(stored));
}

ExplicitCacheHandler::ExplicitCacheHandler(const CacheBehavior& behavior, const BuildInformation& build)
    : _behavior(behavior), _metadata{build.CompositeVersion} {}

}  // namespace OrvexNet
