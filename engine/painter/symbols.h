// Which symbol stands for a name, such as a coin for "_coinsText". For a new word, add it to the table.
#pragma once
#include <string>
#include <vector>

#include "engine/math/vector.h"

namespace Engine {

struct Symbol {
  std::string Name;  // in the icon font; empty when nothing fits
  Engine::Colour Colour;
};
// Of the words that the table knows, the last one counts, unless it is vague: an "attackBoost" is about attacks.
Symbol SymbolFor(const std::string& name);
// The same, but any name has one: those that the table doesn't know keep theirs, whatever it is.
Symbol AnySymbolFor(const std::string& name);
// For the sprites within texts, which have numbers or names.
std::string NameOfSprite(const std::string& sprite);
Symbol SymbolOfSprite(const std::string& sprite);
// The names of all that these may answer.
std::vector<std::string> AllSymbols();

}  // namespace Engine
