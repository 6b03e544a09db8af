// Downloaded bundles on the disk, each in a folder of its name, one file for each version. Nothing outside of
// the cache's folder is read, written or deleted, whatever the names are. Any thread.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/folder.h"

namespace Engine {

// A bundle's 128-bit version.
struct BundleVersion {
  std::array<uint32_t, 4> Words{};
  bool operator==(const BundleVersion&) const = default;
  // 32 hexadecimal digits.
  std::string ToText() const;
};

class BundleCache {
 public:
  explicit BundleCache(Folder folder) : _folder(std::move(folder)) {}

  // The name under which the bundle of an address is kept: its file's, without extension.
  static std::string NameOf(std::string_view url);

  bool Has(const std::string& name, const BundleVersion& version) const;
  // Where its file lies, or will.
  std::string PathOf(const std::string& name, const BundleVersion& version) const;
  // Where a download of it grows, also across starts of the game.
  std::string PathOfPart(const std::string& name, const BundleVersion& version) const {
    return PathOf(name, version) + ".part";
  }

  std::vector<std::string> Names() const;
  // All bytes that it takes on the disk.
  uint64_t Size() const;
  void Clear();
  void Clear(const std::string& name);
  // All versions of this bundle but one, and what has come of them.
  void ClearOthers(const std::string& name, const BundleVersion& kept);

 private:
  Folder _folder;
};

}  // namespace Engine
