#include "data/framework/assets_manager.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/asset_properties.h"
#include "data/framework/authored_json.h"
#include "data/framework/own_data.h"
#include "engine/core/contains.h"
#include "engine/core/main_thread.h"

namespace Zal {

namespace {

// "Icon_Coin.png", or "creaturecard/Icon_Coin.png" for another bundle than the common one.
AssetIdentifier IdentifierOfName(const std::string& name) {
  const size_t slash = name.rfind('/');
  const std::string bundle = slash == name.npos ? "global" : name.substr(0, slash);
  return AssetIdentifier(bundle, name.substr(slash + 1), BundleSource::StreamingAssets);
}

// What can't be read is kept as none under this key, so that it is read and logged once. A record of another class may
// be there.
std::string KeyOfFailure(const std::string& guid, const AuthoredType& type) {
  return guid + '\n' + type.Name();
}

}  // namespace

AssetsManager& AssetsManager::Instance() {
  static AssetsManager manager;
  return OwnData::OfThisThread() ? OwnData::OfThisThread()->Assets : manager;
}

Ptr<Record> AssetsManager::GetData(const std::string& guid, const AuthoredType& type) {
  if (guid.empty()) {
    LogWrapper::LogWarning("GetData with null GUID.");
    return nullptr;
  }
  return GetValidData(guid, type);
}

Ptr<Record> AssetsManager::GetDataNoWarning(const std::string& guid, const AuthoredType& type) {
  return guid.empty() ? nullptr : GetValidData(guid, type);
}

// Records are read outside the lock. When two callers read the same one at once, both get the first that is
// kept.
Ptr<Record> AssetsManager::GetValidData(const std::string& guid, const AuthoredType& type) {
  try {
    if (Ptr<Record> built = FindBuilt(guid)) return built;
    if (!_source) throw Engine::InvalidOperation("No data is loaded.");
    if (Ptr<Record> delivered = _source->GetServerRecord(guid, type)) return delivered;
    {
      const std::lock_guard lock(_lock);
      if (_records.contains(KeyOfFailure(guid, type))) return nullptr;
    }
    if (Ptr<Record> record = ReadRecord(_source->ReadRecord(guid), type, guid)) {
      record->OnDataLoaded();
      const std::lock_guard lock(_lock);
      return _records.try_emplace(guid, std::move(record)).first->second;
    }
  } catch (...) {
    LogWrapper::LogErrorFormat("Exception with data guid = {0} of type {1}", guid, type.Name());
    LogWrapper::LogException();
  }
  const std::lock_guard lock(_lock);
  if (_source) _records[KeyOfFailure(guid, type)] = _records[guid + '\n'] = nullptr;
  return nullptr;
}

Ptr<Record> AssetsManager::FindBuilt(const std::string& guid) {
  const std::lock_guard lock(_lock);
  const auto place = _records.find(guid);
  return place == _records.end() ? nullptr : place->second;
}

std::optional<AssetIdentifier> AssetsManager::GetAssetIdentifier(const std::string& guid) {
  if (guid.empty()) {
    LogWrapper::LogWarning("GetAssetIdentifier with null GUID.");
    return std::nullopt;
  }
  if (!Engine::IsMainThread())
    throw Engine::InvalidOperation("Assets are looked up on the main thread only.");
  try {
    const AssetProperties* const asset = _source ? _source->GetAsset(guid) : nullptr;
    if (!asset && Engine::Contains(guid, '.')) return IdentifierOfName(guid);
    if (!asset) {
      LogWrapper::LogWarning("guid " + guid + " cannot be loaded");
      return std::nullopt;
    }
    const std::string fileName = asset->Path.substr(asset->Path.find_last_of('/') + 1);
    return AssetIdentifier(asset->BundleId, fileName, BundleSource::StreamingAssets);
  } catch (...) {
    LogWrapper::LogException();
    return std::nullopt;
  }
}

void AssetsManager::ClearDataObjects() {
  const std::lock_guard lock(_lock);
  _records.clear();
}

bool AssetsManager::ClearDataObjects(const std::string& guid) {
  const std::lock_guard lock(_lock);
  const std::string failures = guid + '\n';
  if (_records.contains(failures))
    std::erase_if(_records, [&](const auto& record) { return record.first.starts_with(failures); });
  return _records.erase(guid) > 0;
}

}  // namespace Zal
