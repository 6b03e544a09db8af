// The small values that survive a restart: text keys to one value each, a text, a 32-bit integer or a float.
// A value is readable as soon as it is set, and on the disk after Flush. Main thread only.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

class Preferences {
 public:
  // Reads the file. One that is damaged is set aside under another name and reported in the log; what can
  // still be read of it is kept. Without a path the values live as long as this object.
  explicit Preferences(std::string path = "");
  // Flushes.
  ~Preferences();
  Preferences(const Preferences&) = delete;
  Preferences& operator=(const Preferences&) = delete;

  // The default stands in for a key that is absent or holds a value of another kind.
  std::string GetText(std::string_view key, std::string_view byDefault = "") const;
  int32_t GetInteger(std::string_view key, int32_t byDefault = 0) const;
  float GetFloat(std::string_view key, float byDefault = 0) const;

  void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
  void SetInteger(std::string_view key, int32_t value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }

  bool Has(std::string_view key) const { return _values.contains(key); }
  void Delete(std::string_view key);

  // Writes what has changed. When the disk refuses, the failure is logged, the old file stays as it was, the
  // values stay readable, and the next flush tries again.
  bool Flush();

 private:
  using Value = std::variant<std::string, int32_t, float>;

  template <class T>
  T Get(std::string_view key, T byDefault) const;
  void Set(std::string_view key, Value value);
  void Load();
  bool ReadLines(std::string_view content);
  bool ReadLine(std::string_view line);
  void SetAside();
  std::string ToLines() const;

  const std::string _path;
  std::map<std::string, Value, std::less<>> _values;
  bool _hasChanged = false;
  // A damaged file is still in its place, and must not be written over.
  bool _mustSetAside = false;
};

}  // namespace Engine
