// Other ways to read and write JSON.
#pragma once
#include <string>

#include "base/json/json_mapper.h"
#include "sdk/data/letter_case.h"

namespace Kestova {

struct JSON {
  // Written by hand: names without quotes, texts in single ones, "::" for a colon within a text. Throws FormatError.
  static Orvex::JsonValue LaxParse(std::string text);
  // With the members of each object in the order of their names; indented, each stands on a line of its own.
  static std::string StringifyWithOrder(const Orvex::JsonValue& value, bool isIndented = false);
  // The same for all JSON with these members: 32 upper-case digits.
  static std::string Md5(const Orvex::JsonValue& value);

  // Enumerations by their names, in letters of this kind.
  template <class T>
  static Orvex::JsonValue FromEnumeration(T value, StringCase letters) {
    return ToCase(Orvex::JsonMapper::From(value).ToText(), letters);
  }
  // In any letters, or only in those of this kind, to which "sunny" and "SUNNY" never belong: a single word could be of
  // several. Throws FormatError for what is no such name.
  template <class T>
  static T ToEnumeration(const Orvex::JsonValue& json, std::optional<StringCase> letters = {}) {
    const std::string name = json.ToText();
    if (letters && StringCaseOf(name) != letters)
      throw Engine::FormatError("\"" + name + "\" is written in other letters.");
    return Orvex::JsonMapper::To<T>(ToCase(name, StringCase::UpperCamelCase));
  }
};

}  // namespace Kestova
