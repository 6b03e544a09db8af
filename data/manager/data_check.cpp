#include "data/manager/data_check.h"

#include <algorithm>
#include <unordered_map>

#include "base/json/json_fault.h"
#include "base/json/json_value.h"
#include "base/values/text.h"
#include "data/framework/authored_json.h"
#include "data/framework/link.h"
#include "data/framework/type_tokens.h"
#include "data/manager/authored_data.h"
#include "data/manager/data_files.h"
#include "data/records/resources/quantity.h"
#include "data/records/tokens.h"
#include "engine/core/contains.h"

namespace Zal {

using Orvex::JsonValue;

namespace {

const AuthoredType& ANY = AUTHORED_TYPE<Record>;

// Writes down what is wrong, with the line where a text such as a member's name stands. It looks for one after the other.
class Faults {
 public:
  explicit Faults(const std::string& json) : _json(json) {}

  void Add(const std::vector<std::string>& places, const std::string& fault) {
    size_t at = 0;
    for (const std::string& place : places) {
      const size_t found = _json.find("\"" + place + "\"", at);
      if (found != _json.npos) at = found;
    }
    const bool hasLines = Engine::Contains(_json, '\n');
    const auto line = 1 + std::ranges::count(std::string_view(_json).substr(0, at), '\n');
    All.push_back((hasLines ? "line " + std::to_string(line) + ": " : "") + fault);
  }
  std::vector<std::string> All;

 private:
  const std::string& _json;
};

// Looks at all that a record holds. A price below 0 would pay the player, and such a reward cost him.
class ValueCheck : public Fields {
 public:
  ValueCheck(Faults& faults, const DataCheck::ClassOf& classOf) : _faults(faults), _classOf(classOf) {}

  void Look(Engine::Object& object) {
    const bool isWithinAmount = std::exchange(_isAmount, dynamic_cast<const Quantity*>(&object) != nullptr);
    object.Describe(*this);
    _isAmount = isWithinAmount;
  }

 private:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    _path.emplace_back(name);
    Look(value);
    _path.pop_back();
  }

  void Look(const Engine::Value& value) {
    using Engine::ValueKind;
    if (value.Type.Kind == ValueKind::Integer) {
      if (_isAmount && value.TypeAs<Engine::IntegerType>().Get(value.Address) < 0)
        _faults.Add(_path, Orvex::Join(_path, ".") + " is an amount below 0");
    } else if (value.Type.Kind == ValueKind::Link) {
      Follow(value);
    } else if (value.Type.Kind == ValueKind::List) {
      const auto& type = value.TypeAs<Engine::ListType>();
      for (size_t i = 0; i < type.Count(value.Address); i++) Look(type.At(value.Address, i));
    } else if (value.Type.Kind == ValueKind::Dictionary) {
      value.TypeAs<Engine::DictionaryType>().ForEach(
          value.Address, [this](Engine::Value, Engine::Value entry) { Look(entry); });
    } else if (value.Type.Kind == ValueKind::Record) {
      value.TypeAs<Engine::RecordType>().Describe(value.Address, *this);
    } else if (value.Type.Kind == ValueKind::Shared) {
      if (Engine::Object* const object = value.TypeAs<Engine::SharedType>().Get(value.Address)) Look(*object);
    }
  }

  void Follow(const Engine::Value& value) {
    const auto& type = value.TypeAs<LinkType>();
    const std::string& guid = type.At(value.Address).Guid;
    if (guid.empty()) return;
    if (type.IsAsset) return CheckFileName(guid, type.Target.Name());
    if (!_classOf) return;
    const AuthoredType* const found = _classOf(guid);
    if (!found) {
      _faults.Add({guid}, "there is no \"" + guid + "\"");
    } else if (found->New && type.Target.Cast && !type.Target.Cast(*found->New())) {
      _faults.Add({guid}, "\"" + guid + "\" is no " + type.Target.Name());
    }
  }

  // Pictures and templates are asked for by their class, so that a wrong ending would go unnoticed.
  void CheckFileName(const std::string& file, const std::string& kind) {
    const bool isPicture = kind == "Sprite" || kind == "Texture";
    const std::string ending = isPicture ? ".png" : kind == "SceneObject" ? ".object" : ".";
    const size_t dot = file.rfind('.');
    if (dot == file.npos || !file.substr(dot).starts_with(ending)) {
      _faults.Add({file},
                  "\"" + file + "\" is no file name for a " + kind + ", which ends in \"" + ending + "\"");
    }
  }

  Faults& _faults;
  const DataCheck::ClassOf& _classOf;
  std::vector<std::string> _path;
  bool _isAmount = false;
};

// The members that a text gives and the record doesn't have, as "rl.al.name".
void FindUnknownMembers(const JsonValue& given, const JsonValue& known, std::vector<std::string>& path,
                        Faults& faults) {
  if (const auto* const items = given.As<JsonValue::Array>()) {
    const auto* const others = known.As<JsonValue::Array>();
    for (size_t i = 0; others && i < items->size() && i < others->size(); i++)
      FindUnknownMembers((*items)[i], (*others)[i], path, faults);
  }
  const auto* const members = given.As<JsonValue::Object>();
  if (!members) return;
  for (const auto& [name, value] : *members) {
    const JsonValue* const other = known.Find(name);
    path.push_back(name);
    if (other) {
      FindUnknownMembers(value, *other, path, faults);
    } else if (name != "$type") {
      faults.Add(path, Orvex::Join(path, ".") + " is no member");
    }
    path.pop_back();
  }
}

// The classes of the tables and configurations, by the names of their folders and files.
std::unordered_map<std::string, const AuthoredType*> ClassesByPlace() {
  std::unordered_map<std::string, const AuthoredType*> classes;
  const AuthoredData members;
  for (const AuthoredTable* table : members.Tables()) classes[table->About.Name] = &table->About.Type;
  for (const AuthoredSingle* single : members.Configurations())
    classes[DataFiles::CONFIGURATIONS + ("/" + single->About.Name) + ".json"] = &single->About.Type;
  return classes;
}

// Throws AuthoredDataError with the reason, which ReadRecord only logs.
Ptr<Record> Read(const std::string& json, const AuthoredType& type) {
  JsonValue document = JsonValue::Parse(json);
  auto* const members = document.As<JsonValue::Object>();
  if (!members) throw AuthoredDataError("A record is an object");
  // A record that should be of a known class may leave it out.
  if (!members->Find("$type")) {
    JsonValue::Object named{{"$type", std::string(type.Token)}};
    for (const auto& [name, value] : *members) named[name] = value;
    document = std::move(named);
  }
  auto record = ReadValue<Ptr<Record>>(document.ToJson());
  if (!record || (type.Cast && !type.Cast(*record))) throw AuthoredDataError("This is no " + type.Name());
  return record;
}

// An error's reason ends as in "(in rl.al)".
std::vector<std::string> PathIn(const std::string& reason) {
  const size_t start = reason.rfind("(in ");
  if (start == reason.npos || !reason.ends_with(')')) return {};
  return Orvex::Split(reason.substr(start + 4, reason.size() - start - 5), '.');
}

}  // namespace

const AuthoredType* ClassIn(const std::string& json) {
  const JsonValue record = JsonValue::Parse(json);
  const JsonValue* const type = record.Find("$type");
  try {
    return type ? &TypeTokens::Instance().BindToType(type->ToText()) : nullptr;
  } catch (const Engine::InvalidOperation&) {
    return nullptr;
  }
}

std::vector<std::string> DataCheck::FaultsOf(const std::string& json, const AuthoredType& type) const {
  if (std::string fault = Orvex::FindJsonFault(json); !fault.empty()) return {std::move(fault)};
  Faults faults(json);
  try {
    const Ptr<Record> record = Read(json, type);
    ValueCheck(faults, _classOf).Look(*record);
    std::vector<std::string> path;
    FindUnknownMembers(JsonValue::Parse(json), JsonValue::Parse(WriteRecord(*record)), path, faults);
  } catch (const AuthoredDataError& error) {
    faults.Add(PathIn(error.what()), error.what());
  }
  return std::move(faults.All);
}

std::vector<std::string> DataCheck::FaultsOf(const DataFiles& files) {
  RegisterAllRecords();
  std::unordered_map<std::string, std::string> texts;
  std::unordered_map<std::string, const AuthoredType*> classes;
  for (const auto& [guid, _] : files.Database()) {
    const std::string& text = texts[guid] = files.Read(guid);
    if (Orvex::FindJsonFault(text).empty()) classes[guid] = ClassIn(text);
  }
  const DataCheck check([&](const std::string& guid) -> const AuthoredType* {
    const auto place = classes.find(guid);
    if (place != classes.end()) return place->second ? place->second : &ANY;
    return files.Has(guid) ? &ANY : nullptr;  // what is wrong with that one is told where it stands
  });
  const auto places = ClassesByPlace();
  std::vector<std::string> all;
  for (const auto& [guid, path] : files.Database()) {
    const auto place =
        places.find(path.starts_with(DataFiles::CONFIGURATIONS) ? path : path.substr(0, path.find('/')));
    const AuthoredType& type = place == places.end() ? ANY : *place->second;
    for (const std::string& fault : check.FaultsOf(texts[guid], type))
      all.push_back("data/" + path + ", " + fault);
  }
  return all;
}

}  // namespace Zal
