// Names such as "some value", written in the ways that programs write them.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Kestova {

// some_value, SOME_VALUE, someValue, SomeValue, Some_Value
enum class StringCase { LowerSnakeCase, UpperSnakeCase, LowerCamelCase, UpperCamelCase, CamelSnakeCase };

// A word begins after blanks, "_" and "-", where digits begin or end, and with a capital letter after a small one. Once
// there was such a one, each capital letter begins a word.
std::vector<std::string> WordBreaks(std::string_view text);
std::string ToCase(std::string_view text, StringCase letters);
// The one way in which the text is written; none for a single word in small or capital letters, or with other symbols.
std::optional<StringCase> StringCaseOf(std::string_view text);

}  // namespace Kestova
