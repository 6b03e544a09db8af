// Texts are UTF-8. Formats are the invariant ones, whatever the machine's language.
#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Orvex {

// Blanks, tabs and line breaks at both ends.
std::string_view Trim(std::string_view text);
// Splits at every separator and keeps empty pieces: a text without one gives one piece.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// Letters of the basic alphabet only; others stay as they are.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);
// Texts that are compared by these come in the order that readers expect: accents and capital letters count
// only between texts that are the same otherwise.
std::string SortingKey(std::string_view text);

// The length that limits are stated in: 16-bit units, of which some characters take two.
int32_t Utf16Length(std::string_view text);
// The first units of a text, without cutting a character in two.
std::string Utf16Prefix(std::string_view text, int32_t units);
// Bytes that aren't valid UTF-8 become the replacement character.
std::string ToValidUtf8(std::string_view bytes);
bool IsValidUtf8(std::string_view bytes);

// One argument of Format: a text, or a number that a format may shape.
class FormatArgument {
 public:
  FormatArgument(std::string_view text) : _text(text) {}
  FormatArgument(const std::string& text) : _text(text) {}
  FormatArgument(const char* text) : _text(text ? text : "") {}
  FormatArgument(bool value) : _text(value ? "True" : "False") {}
  template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
  FormatArgument(T value)
      : _kind(std::is_same_v<std::make_unsigned_t<T>, T> ? Kind::Unsigned : Kind::Integer),
        _integer(static_cast<int64_t>(value)) {}
  FormatArgument(float value) : _kind(Kind::Single), _real(value) {}
  FormatArgument(double value) : _kind(Kind::Real), _real(value) {}

  // "" is the plain form. "D3", "N0", "F2", "X8", "P0" and patterns such as "0.00", "#,##0" and "00" are
  // known.
  std::string Text(std::string_view format = "") const;

 private:
  enum class Kind { Text, Integer, Unsigned, Single, Real };
  // Of a whole number.
  std::string Digits() const;

  Kind _kind = Kind::Text;
  std::string _text;
  int64_t _integer = 0;  // the same bits for an unsigned one
  double _real = 0;
};

// Puts the arguments into "{0}", "{1:N0}", "{2,5}"; "{{" and "}}" stand for one brace.
// A pattern that names a missing argument, or breaks off, throws FormatError.
std::string Format(std::string_view pattern, const std::vector<FormatArgument>& arguments);
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
  return Format(pattern, std::vector<FormatArgument>{FormatArgument(arguments)...});
}

// The plain form of one value: the shortest text that reads back as the same number.
inline std::string ToText(const FormatArgument& value) { return value.Text(); }

}  // namespace Orvex
