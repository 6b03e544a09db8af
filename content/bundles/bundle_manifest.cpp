#include "content/bundles/bundle_manifest.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "content/bundles/create_mock_manifest.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

using Engine::BundleVersion;
using Orvex::ServerManifest;
using Orvex::ServerManifestEntry;

constexpr std::string_view ASSET_BUNDLE_EXT = ".ab";

Engine::Bundles& AllBundles() { return Engine::World::Current().Get<Engine::Bundles>(); }
const Engine::Folder& Package() { return Engine::World::Current().Get<Engine::Directories>().Package; }

// Without the part from the last dot of a file's name.
std::string WithoutExtension(const std::string& name) {
  const size_t dot = name.rfind('.');
  return dot == name.npos || name.find('/', dot) != name.npos ? name : name.substr(0, dot);
}

const std::string* MetadataOf(const ServerManifestEntry& entry, const std::string& key) {
  const auto value = entry.Metadata.find(key);
  return value == entry.Metadata.end() ? nullptr : &value->second;
}

std::optional<uint32_t> ChecksumOf(const ServerManifestEntry& entry) {
  const std::string* const text = MetadataOf(entry, "crc");
  const std::optional<int64_t> checksum = text ? Orvex::ParseInteger(*text) : std::nullopt;
  if (!checksum || *checksum < 0 || *checksum > UINT32_MAX) return std::nullopt;
  return static_cast<uint32_t>(*checksum);
}

// Its checksum's first 16 bytes, as four little-endian words.
BundleVersion VersionOf(const ServerManifestEntry& entry) {
  BundleVersion version;
  for (size_t i = 0; i < 16; i++) version.Words[i / 4] |= uint32_t(entry.Hash.at(i)) << (i % 4 * 8);
  return version;
}

bool IsLocal(const ServerManifestEntry& entry) { return !entry.URL.starts_with("http"); }

Engine::BundleAddress AddressOf(const ServerManifestEntry& entry) {
  return {entry.URL, VersionOf(entry), *ChecksumOf(entry)};
}

bool IsDownloaded(const ServerManifestEntry& entry) {
  return AllBundles().Cache.Has(Engine::BundleCache::NameOf(entry.URL), VersionOf(entry));
}
std::string PathOfPart(const ServerManifestEntry& entry) {
  return AllBundles().Cache.PathOfPart(Engine::BundleCache::NameOf(entry.URL), VersionOf(entry));
}

}  // namespace

void BundleManifest::Use(ServerManifest manifest) {
  std::erase_if(manifest.Assets, [](const auto& asset) {
    const bool isComplete =
        !IsLocal(asset.second) && asset.second.Hash.size() >= 16 && ChecksumOf(asset.second);
    if (!isComplete) LogWrapper::LogError("The bundle " + asset.first + " is listed without what it takes.");
    return !isComplete;
  });
  const ServerManifest local = CreateMockManifest::Create(Package().PathOf("bundles"));
  for (auto& [name, entry] : manifest.Assets) {
    const std::string* const isRemote = MetadataOf(entry, "remoteBundle");
    if (isRemote && Orvex::EqualsIgnoringCase(*isRemote, "True")) continue;
    const auto carried = local.Assets.find(name);
    if (carried == local.Assets.end() || carried->second.Hash.size() < 16) continue;
    if (VersionOf(carried->second) == VersionOf(entry)) entry.URL = carried->second.URL;
  }
  _manifest = std::move(manifest);
}

const ServerManifestEntry* BundleManifest::TryGetManifestEntry(const std::string& bundleName) const {
  if (!_manifest) return nullptr;
  const auto entry = _manifest->Assets.find(WithoutExtension(bundleName) + std::string(ASSET_BUNDLE_EXT));
  return entry == _manifest->Assets.end() ? nullptr : &entry->second;
}

BundleManifest::Names BundleManifest::GetFullBundleDependencies(const std::string& bundleName) const {
  Names names{WithoutExtension(bundleName)};
  const ServerManifestEntry* const entry = TryGetManifestEntry(bundleName);
  const std::string* const listed = entry ? MetadataOf(*entry, "dependencies") : nullptr;
  if (!listed) return names;
  for (const std::string& dependency : Orvex::Split(*listed, '|')) {
    std::string name = WithoutExtension(dependency);
    if (!name.empty() && !Engine::Contains(names, name)) names.push_back(std::move(name));
  }
  return names;
}

BundleManifest::Names BundleManifest::GetAllAssetBundlesName() const {
  Names names;
  if (!_manifest) return names;
  for (const auto& [file, _] : _manifest->Assets) names.push_back(WithoutExtension(file));
  return names;
}

BundleManifest::Names BundleManifest::GetBundlesToLoadAtBootstrap() const {
  const auto comesLater = [](const std::string& name) {
    const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    const bool isOfOneCreature = name.size() >= 11 && name.starts_with("creature") &&
                                 std::all_of(name.begin() + 8, name.begin() + 11, isDigit);
    return isOfOneCreature || name.starts_with("scene_debug") || name.starts_with("scene_creatureviewer") ||
           name.starts_with("scene_battle") || name.starts_with("battleenv") ||
           name.starts_with("fontbundle");
  };
  Names names = GetAllAssetBundlesName();
  std::erase_if(names, comesLater);
  return names;
}

int64_t BundleManifest::GetAssetBundleSize(const std::string& bundleName) const {
  const ServerManifestEntry* const entry = TryGetManifestEntry(bundleName);
  if (!entry) return 0;
  std::error_code nothing;
  const auto come = std::filesystem::file_size(PathOfPart(*entry), nothing);
  return nothing ? entry->Size : std::max<int64_t>(entry->Size - int64_t(come), 0);
}

bool BundleManifest::IsBundleCachedOrLocal(const std::string& bundleName) const {
  if (const ServerManifestEntry* const entry = TryGetManifestEntry(bundleName)) {
    return IsLocal(*entry) || IsDownloaded(*entry);
  }
  return AllBundles().MakesMissingFiles || Package().Has("bundles/" + bundleName);
}

int64_t BundleManifest::GetBundlesTotalDownloadSize(const Names& bundles, Names* missing) const {
  int64_t size = 0;
  std::set<std::string> seen;
  for (const std::string& bundle : bundles) {
    for (const std::string& name : GetFullBundleDependencies(bundle)) {
      if (!seen.insert(name).second || IsBundleCachedOrLocal(name)) continue;
      size += GetAssetBundleSize(name);
      if (missing) missing->push_back(name);
    }
  }
  return size;
}

Engine::Load<Engine::LoadedBundle> BundleManifest::Load(const std::string& bundleName) const {
  const ServerManifestEntry* const entry = TryGetManifestEntry(bundleName);
  if (!entry) return AllBundles().LoadFile(Package().PathOf("bundles/" + bundleName));
  return IsLocal(*entry) ? AllBundles().LoadFile(entry->URL) : AllBundles().LoadCached(AddressOf(*entry));
}

Engine::Load<Engine::LoadedBundle> BundleManifest::Download(const std::string& bundleName) const {
  // The server may list another one meanwhile, or none.
  const auto find = [this, bundleName] {
    const ServerManifestEntry* const entry = TryGetManifestEntry(bundleName);
    return entry && !IsLocal(*entry) ? std::optional(AddressOf(*entry)) : std::nullopt;
  };
  return find() ? AllBundles().Download(find) : Load(bundleName);
}

void BundleManifest::CleanupCachedAssetBundles() const {
  if (!_manifest) return LogWrapper::LogAssertion("Manifest is null.");
  Engine::BundleCache& cache = AllBundles().Cache;
  for (const std::string& name : cache.Names()) {
    const ServerManifestEntry* const entry = TryGetManifestEntry(name);
    if (entry && !IsLocal(*entry)) {
      cache.ClearOthers(name, VersionOf(*entry));
    } else {
      cache.Clear(name);
    }
  }
}

}  // namespace Zal
