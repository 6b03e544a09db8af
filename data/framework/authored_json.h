// Reads and writes the JSON in which all game data is written. A record is an object whose first member
// "$type" may name its class; fractional numbers are whole ones (DataConstants); links hold a GUID. Members that
// a text leaves out keep the values of the record's constructor, and members that the record doesn't know are
// ignored.
//
// Texts may come from anywhere: they can name registered records only, and neither depth nor size gets out of
// hand.
#pragma once
#include <string>
#include <string_view>

#include "data/framework/record.h"

namespace Zal {

// A text that is sound JSON, but doesn't fit what it is read as.
class AuthoredDataError : public Engine::Error {
  using Error::Error;
};

// A record of this class, or of a derived one that the text names. What doesn't fit is logged with the
// record's name and gives none. Throws FormatError when the text isn't JSON.
Ptr<Record> ReadRecord(std::string_view json, const AuthoredType& type, std::string_view name = "");
template <class T>
Ptr<T> ReadRecord(std::string_view json, std::string_view name = "") {
  return CastRecord<T>(ReadRecord(json, AUTHORED_TYPE<T>, name));
}
// Fills any value that a record may hold, such as a list. Throws AuthoredDataError or FormatError.
void ReadValue(std::string_view json, Engine::Value value);
template <class T>
T ReadValue(std::string_view json) {
  T value{};
  ReadValue(json, {&value, Engine::TypeOf<T>()});
  return value;
}

enum class JsonLayout { Compact, Indented };
// Throws InvalidOperation for a class without a type token.
std::string WriteRecord(const Record& record, JsonLayout layout = JsonLayout::Compact);

}  // namespace Zal
