#include "engine/assets/bundle_cache.h"

#include <cstdio>
#include <filesystem>

#include "engine/core/error.h"

namespace Engine {

namespace {

// A bundle's folder lies directly in the cache.
std::string PlaceOf(const std::string& name) {
  const bool isFolderName = !name.empty() && name != "." && name != ".." &&
                            name.find_first_of(std::string_view("/\0", 2)) == name.npos;
  if (!isFolderName) throw ArgumentError("\"" + name + "\" is no name for a bundle.");
  return name;
}

std::string PlaceOf(const std::string& name, const BundleVersion& version) {
  return PlaceOf(name) + "/" + version.ToText();
}

}  // namespace

std::string BundleVersion::ToText() const {
  char text[33];
  std::snprintf(text, sizeof text, "%08x%08x%08x%08x", Words[0], Words[1], Words[2], Words[3]);
  return text;
}

std::string BundleCache::NameOf(std::string_view url) {
  url = url.substr(0, url.find_first_of("?#"));
  url = url.substr(url.rfind('/') + 1);
  return std::string(url.substr(0, url.rfind('.')));
}

bool BundleCache::Has(const std::string& name, const BundleVersion& version) const {
  return _folder.Has(PlaceOf(name, version));
}
std::string BundleCache::PathOf(const std::string& name, const BundleVersion& version) const {
  return _folder.PathOf(PlaceOf(name, version));
}

std::vector<std::string> BundleCache::Names() const {
  std::vector<std::string> names;
  for (const std::string& file : _folder.List()) {
    std::string name = file.substr(0, file.find('/'));
    if (names.empty() || names.back() != name) names.push_back(std::move(name));
  }
  return names;
}

uint64_t BundleCache::Size() const {
  uint64_t size = 0;
  for (const std::string& file : _folder.List()) {
    std::error_code gone;
    const uint64_t bytes = std::filesystem::file_size(_folder.PathOf(file), gone);
    if (!gone) size += bytes;
  }
  return size;
}

void BundleCache::Clear() { _folder.Delete(""); }
void BundleCache::Clear(const std::string& name) { _folder.Delete(PlaceOf(name)); }

void BundleCache::ClearOthers(const std::string& name, const BundleVersion& kept) {
  const std::string keptFile = PlaceOf(name, kept);
  for (const std::string& file : _folder.List(PlaceOf(name))) {
    if (!file.starts_with(keptFile)) _folder.Delete(file);
  }
}

}  // namespace Engine
