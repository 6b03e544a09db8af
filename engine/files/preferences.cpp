#include "engine/files/preferences.h"

#include <charconv>
#include <optional>

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/files/file.h"

// The file has a line for each value, in the order of the keys, between two fixed lines:
//   preferences 1
//   integer "GPS_HasItBeenPaused" 0
//   text "language" "French"
//   end
namespace Engine {

namespace {

constexpr std::string_view CHANNEL = "Engine.Preferences";
constexpr std::string_view FIRST_LINE = "preferences 1";
constexpr std::string_view LAST_LINE = "end";

bool IsControl(char character) { return static_cast<unsigned char>(character) < ' ' || character == '\x7f'; }

std::string Quoted(std::string_view text) {
  static constexpr char DIGITS[] = "0123456789abcdef";
  std::string quoted = "\"";
  for (const char character : text) {
    if (IsControl(character)) {
      quoted += {'\\', 'x', DIGITS[character >> 4], DIGITS[character & 15]};
    } else {
      if (character == '"' || character == '\\') quoted += '\\';
      quoted += character;
    }
  }
  return quoted + '"';
}

// Takes what the pattern of a line wants next from its front.
class LineReader {
 public:
  explicit LineReader(std::string_view line) : _rest(line) {}

  bool Take(std::string_view expected) {
    if (!_rest.starts_with(expected)) return false;
    _rest.remove_prefix(expected.size());
    return true;
  }

  std::optional<std::string> TakeQuoted() {
    if (!Take("\"")) return std::nullopt;
    std::string text;
    while (!Take("\"")) {
      if (Take("\\x")) {
        const std::optional<unsigned char> code = TakeNumber<unsigned char>(2, 16);
        if (!code) return std::nullopt;
        text += static_cast<char>(*code);
        continue;
      }
      Take("\\");
      if (_rest.empty() || IsControl(_rest.front())) return std::nullopt;
      text += _rest.front();
      _rest.remove_prefix(1);
    }
    return text;
  }

  template <class T, class... Base>
  std::optional<T> TakeNumber(size_t digits = std::string_view::npos, Base... base) {
    T value{};
    const char* end = _rest.data() + std::min(digits, _rest.size());
    const std::from_chars_result result = std::from_chars(_rest.data(), end, value, base...);
    if (result.ec != std::errc()) return std::nullopt;
    _rest.remove_prefix(result.ptr - _rest.data());
    return value;
  }

  bool IsAtEnd() const { return _rest.empty(); }

 private:
  std::string_view _rest;
};

std::string ToText(float value) {
  char text[32];
  return std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}

}  // namespace

Preferences::Preferences(std::string path) : _path(std::move(path)) {
  if (!_path.empty()) Load();
}

Preferences::~Preferences() { Flush(); }

template <class T>
T Preferences::Get(std::string_view key, T byDefault) const {
  const auto place = _values.find(key);
  if (place == _values.end()) return byDefault;
  const T* value = std::get_if<T>(&place->second);
  return value ? *value : byDefault;
}

std::string Preferences::GetText(std::string_view key, std::string_view byDefault) const {
  return Get(key, std::string(byDefault));
}
int32_t Preferences::GetInteger(std::string_view key, int32_t byDefault) const { return Get(key, byDefault); }
float Preferences::GetFloat(std::string_view key, float byDefault) const { return Get(key, byDefault); }

void Preferences::Set(std::string_view key, Value value) {
  const auto place = _values.find(key);
  if (place == _values.end()) {
    _values.emplace(key, std::move(value));
  } else if (place->second != value) {
    place->second = std::move(value);
  } else {
    return;
  }
  _hasChanged = true;
}

void Preferences::Delete(std::string_view key) {
  const auto place = _values.find(key);
  if (place == _values.end()) return;
  _values.erase(place);
  _hasChanged = true;
}

bool Preferences::Flush() {
  if (_path.empty() || !_hasChanged) return true;
  try {
    if (_mustSetAside) SetAside();
    WriteFileAtomically(_path, ToLines());
  } catch (const FileError& error) {
    LogError(CHANNEL, std::string("The preferences aren't saved yet. ") + error.what());
    return false;
  }
  _hasChanged = false;
  return true;
}

void Preferences::Load() {
  try {
    const std::optional<std::string> content = ReadFileIfThere(_path);
    if (!content || ReadLines(*content)) return;
    _mustSetAside = true;
    // What could be read is saved again, since its file is gone.
    _hasChanged = true;
    SetAside();
  } catch (const FileError& error) {
    _mustSetAside = true;
    LogError(CHANNEL, error.what());
  }
}

void Preferences::SetAside() {
  const std::string aside = SetFileAside(_path);
  _mustSetAside = false;
  LogError(CHANNEL, "The preferences were damaged. Their file is now \"" + aside + "\".");
}

bool Preferences::ReadLines(std::string_view content) {
  bool isWhole = true;
  std::string_view last;
  for (bool isFirst = true; !content.empty(); isFirst = false) {
    const size_t end = content.find('\n');
    // A line that breaks off may hold half a number.
    if (end == content.npos) return false;
    last = content.substr(0, end);
    content.remove_prefix(end + 1);
    if (isFirst ? last != FIRST_LINE : !ReadLine(last) && last != LAST_LINE) isWhole = false;
  }
  return isWhole && last == LAST_LINE;
}

bool Preferences::ReadLine(std::string_view line) {
  LineReader reader(line);
  const bool isText = reader.Take("text "), isInteger = !isText && reader.Take("integer ");
  if (!isText && !isInteger && !reader.Take("float ")) return false;
  const std::optional<std::string> key = reader.TakeQuoted();
  if (!key || !reader.Take(" ")) return false;

  std::optional<Value> value;
  if (isText) {
    value = reader.TakeQuoted();
  } else if (isInteger) {
    value = reader.TakeNumber<int32_t>();
  } else {
    value = reader.TakeNumber<float>();
  }
  if (!value || !reader.IsAtEnd()) return false;
  _values[*key] = std::move(*value);
  return true;
}

std::string Preferences::ToLines() const {
  std::string lines = std::string(FIRST_LINE) + "\n";
  for (const auto& [key, value] : _values) {
    if (const auto* text = std::get_if<std::string>(&value)) {
      lines += "text " + Quoted(key) + " " + Quoted(*text);
    } else if (const auto* integer = std::get_if<int32_t>(&value)) {
      lines += "integer " + Quoted(key) + " " + std::to_string(*integer);
    } else {
      lines += "float " + Quoted(key) + " " + ToText(std::get<float>(value));
    }
    lines += "\n";
  }
  return lines + std::string(LAST_LINE) + "\n";
}

}  // namespace Engine
