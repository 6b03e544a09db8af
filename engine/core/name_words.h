// The words in the names of fields, objects and assets, which tell what something is for where no authored art
// or text does.
#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

namespace Engine {

// Words for the name of a field or object, as in "Ok button" for "_okButton".
std::string ReadableName(std::string_view name);
// What a label says in place of a text, as in "Ok" for "_okButton".
std::string LabelFor(std::string_view name);
// Whether a name has one of these words, which are written in small letters.
bool HasWord(std::string_view name, std::initializer_list<std::string_view> words);

}  // namespace Engine
