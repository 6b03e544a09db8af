// What the game keeps on the device across restarts: settings, time stamps and small lists, each with a fixed
// encoding in the preferences. A key that holds nothing, or another kind of value, reads as the default. Main
// thread only.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "core/singleton/singleton.h"

namespace Zal {

class LocalDataManager : public Singleton<LocalDataManager> {
 public:
  void SaveSingleEntry(std::string_view key, std::string_view value);
  void SaveSingleEntry(std::string_view key, const char* value) {
    SaveSingleEntry(key, std::string_view(value));
  }
  void SaveSingleEntry(std::string_view key, float value);
  void SaveSingleEntry(std::string_view key, int32_t value);
  void SaveSingleEntry(std::string_view key, int64_t value);
  void SaveSingleEntry(std::string_view key, bool value);
  // Other types aren't kept: of an enumeration, give its number.
  template <class T>
    requires(!std::is_convertible_v<const T&, std::string_view>)
  void SaveSingleEntry(std::string_view key, const T& value) = delete;

  void SaveListEntry(std::string_view key, const std::vector<int64_t>& values);
  // No text may hold a ";": such a list is refused, logged, and leaves the stored one as it is.
  void SaveListEntry(std::string_view key, const std::vector<std::string>& values);

  std::string LoadStringEntry(std::string_view key, std::string_view defaultValue) const;
  float LoadFloatEntry(std::string_view key, float defaultValue) const;
  int32_t LoadIntEntry(std::string_view key, int32_t defaultValue) const;
  // Throws FormatError when the stored text is no number.
  int64_t LoadLongEntry(std::string_view key, int64_t defaultValue) const;
  bool LoadBoolEntry(std::string_view key, bool defaultValue) const;
  std::vector<std::string> LoadStringListEntry(std::string_view key) const;
  // Empty when one of the stored items is no number.
  std::vector<int64_t> LoadLongListEntry(std::string_view key) const;

  void DeleteStoredEntry(std::string_view key);
};

}  // namespace Zal
