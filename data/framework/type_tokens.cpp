#include "data/framework/type_tokens.h"

#include <algorithm>

#include "data/framework/type_name.h"
#include "engine/core/contains.h"

namespace Zal {

using Engine::InvalidOperation;
using Engine::ValueKind;
using Engine::ValueType;

TypeTokens& TypeTokens::Instance() {
  static TypeTokens tokens;
  return tokens;
}

void TypeTokens::AddType(std::string_view token, AuthoredType& type) {
  const auto [place, isNew] = _types.try_emplace(token, &type);
  if (!isNew && place->second != &type) {
    throw InvalidOperation("Duplicate type string \"" + std::string(token) + "\".");
  }
  if (!isNew) return;
  if (!type.Token.empty()) throw InvalidOperation(type.Name() + " has two type strings.");
  type.Token = token;
  type.DataLinkName = Keep("[" + std::string(token) + "]@");
  type.AssetLinkName = Keep("[" + std::string(token) + "]$");
  if (type.Id) _byId[*type.Id] = &type;
}

const AuthoredType& TypeTokens::NameToType(std::string_view name) const {
  if (const auto place = _types.find(name); place != _types.end()) return *place->second;
  ForEachToken(name, [&](std::string_view token) {
    static constexpr std::string_view OTHER_TOKENS = "@$%=o";
    const bool isKnown =
        _types.contains(token) || (token.size() == 1 && Engine::Contains(OTHER_TOKENS, token));
    if (!isKnown) throw InvalidOperation("Unknown type name \"" + std::string(token) + "\".");
  });
  throw InvalidOperation("\"" + std::string(name) + "\" is no record.");
}

const AuthoredType& TypeTokens::BindToType(std::string_view nameWithAssembly) const {
  const size_t comma = nameWithAssembly.find(',');
  const std::string_view fullName = nameWithAssembly.substr(0, comma);
  // Older data names its classes in full, as in "Zal.RewardList, Game".
  if (const size_t dot = fullName.rfind('.'); dot != fullName.npos) {
    if (const AuthoredType* const known = FindClass(fullName.substr(dot + 1))) return *known;
  }
  if (comma == nameWithAssembly.npos) return NameToType(nameWithAssembly);
  std::string_view assembly = nameWithAssembly.substr(comma + 1);
  while (assembly.starts_with(' ')) assembly.remove_prefix(1);
  if (!assembly.empty() && assembly != ASSEMBLY) {
    throw InvalidOperation("Unknown assembly name \"" + std::string(assembly) + "\".");
  }
  return NameToType(fullName);
}

const AuthoredType* TypeTokens::FindClass(std::string_view className) const {
  const auto place =
      std::ranges::find_if(_byId, [&](const auto& entry) { return entry.second->Name() == className; });
  return place == _byId.end() ? nullptr : place->second;
}

std::vector<const AuthoredType*> TypeTokens::RecordClasses() const {
  std::vector<const AuthoredType*> classes;
  for (const auto& [_, type] : _byId) {
    if (type->New) classes.push_back(type);
  }
  return classes;
}

bool TypeTokens::IsValid(const Record& record, const std::string& errorPrefix) const {
  const auto check = _checks.find(typeid(record));
  return check == _checks.end() || check->second(record, errorPrefix);
}

std::string_view TypeTokens::TypeToName(const std::type_info& id) const {
  if (const auto place = _byId.find(id); place != _byId.end()) return place->second->Token;
  throw InvalidOperation("Unknown type object \"" + Engine::ReadableTypeName(id.name()) + "\".");
}

std::string TypeTokens::TypeToName(const ValueType& type) const {
  switch (type.Kind) {
    case ValueKind::Text:
      return "%";
    case ValueKind::Link: {
      const auto& link = static_cast<const LinkType&>(type);
      if (!link.Name().empty()) return std::string(link.Name());
      throw InvalidOperation("Unknown type object \"" + link.Target.Name() + "\".");
    }
    case ValueKind::Dictionary: {
      const auto& dictionary = static_cast<const Engine::DictionaryType&>(type);
      return "[" + TypeToName(dictionary.Key()) + "|" + TypeToName(dictionary.Element()) + "]=";
    }
    case ValueKind::Shared:
      return std::string(TypeToName(static_cast<const Engine::SharedType&>(type).Target()));
    default:
      return std::string(TypeToName(type.Id()));
  }
}

}  // namespace Zal
