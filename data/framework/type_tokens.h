// The short names by which authored data calls its types. A text can name only what is listed here: each
// folder of records has one function that lists its classes, and the game calls them all once at its start.
//
//   void RegisterCreatureRecords(TypeTokens& tokens) {
//     tokens.Add<CreatureStaticData>("CrStDa");
//   }
//
// Listing a class again changes nothing, so that tests may register what they need. Registering belongs to
// one thread, before any other reads; everything else is for all threads.
#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "data/framework/record.h"

namespace Zal {

class TypeTokens {
 public:
  static constexpr std::string_view ASSEMBLY = "x";

  static TypeTokens& Instance();

  template <class T>
    requires std::derived_from<T, Record>
  void Add(std::string_view token) {
    AuthoredType& type = AUTHORED_TYPE<T>;
    type.Id = &typeid(T);
    type.Cast = [](Record& record) -> void* {
      return typeid(record) == typeid(T) ? static_cast<T*>(&record) : dynamic_cast<T*>(&record);
    };
    if constexpr (std::is_default_constructible_v<T>) type.New = type.Default = &Make<T>;
    if constexpr (requires { T::GetDefault(); }) type.Default = [] { return Ptr<Record>(T::GetDefault()); };
    if constexpr (requires(const T& record) { record.IsValid(""); }) {
      _checks[typeid(T)] = [](const Record& record, const std::string& errorPrefix) {
        return dynamic_cast<const T&>(record).IsValid(errorPrefix);
      };
    } else if constexpr (requires(const T& record) { record.IsValid(); }) {
      _checks[typeid(T)] = [](const Record& record, const std::string&) {
        return dynamic_cast<const T&>(record).IsValid();
      };
    }
    AddType(token, type);
  }
  // A kind of content asset, which links name but no text can make.
  template <class T>
  void AddAsset(std::string_view token) {
    AddType(token, AUTHORED_TYPE<T>);
  }

  // The type of a plain name. Throws InvalidOperation, which says what is wrong with the name.
  const AuthoredType& NameToType(std::string_view name) const;
  // The same for what stands in a "$type": a name, then perhaps a comma and the assembly.
  const AuthoredType& BindToType(std::string_view nameWithAssembly) const;
  // The record class of this plain C++ name, such as "RewardList"; none when no such class is listed.
  const AuthoredType* FindClass(std::string_view className) const;
  // The record classes that a text can make.
  std::vector<const AuthoredType*> RecordClasses() const;
  // What the record's own IsValid says and logs; true for a class that doesn't check itself.
  bool IsValid(const Record& record, const std::string& errorPrefix) const;
  // The token of a record's own class. Throws InvalidOperation when it has none.
  std::string_view TypeToName(const std::type_info& id) const;
  // The name of a record's class, a link, a text, or a dictionary of them: "CrStDa", "[RaStDa]@", "[%|CrStDa]=".
  std::string TypeToName(const Engine::ValueType& type) const;

 private:
  template <class T>
  static Ptr<Record> Make() {
    return New<T>();
  }
  void AddType(std::string_view token, AuthoredType& type);
  std::string_view Keep(std::string text) { return _texts.emplace_back(std::move(text)); }

  std::deque<std::string> _texts;
  std::unordered_map<std::string_view, const AuthoredType*> _types;
  std::unordered_map<std::type_index, const AuthoredType*> _byId;
  std::unordered_map<std::type_index, bool (*)(const Record&, const std::string&)> _checks;
};

}  // namespace Zal
