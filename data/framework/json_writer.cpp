/*
 * Turns a record into JSON text by letting the record describe itself. WriteRecord picks compact
 * or indented output, and the free Write sets up a text buffer with a JsonWriter on top.
 * WriteObject opens an object with its type name and passes the writer to Describe, which calls
 * Visit for the fields. The member Write then chooses a form by the value's kind, and comes back
 * to WriteObject for shared objects. The stack _open holds the objects being written, so that
 * Visit and WriteList can leave out references back to them.
 */
#include <algorithm>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

#include "data/framework/authored_json.h"
#include "data/framework/data_constants.h"
#include "data/framework/type_tokens.h"
#include "engine/core/contains.h"

namespace Zal {
namespace {

using namespace Engine;

template <class Output>
class JsonWriter : public Fields {
 public:
  explicit JsonWriter(Output& output) : _output(output) {}

  void WriteObject(std::string_view typeName, Object& object) {
    // The object goes on the stack before Describe runs, so that a field pointing back to it is
    // recognised, and comes off afterwards, so that the same object can be written again
    // elsewhere.
    _open.push_back(&object);
    StartObject(typeName);
    object.Describe(*this);
    _output.EndObject();
    _open.pop_back();
  }

 protected:
  void Visit(std::string_view name, Value value, const FieldOptions&) override {
    // This check has to come before Key, since a key without a value would break the JSON. Field
    // options have no say in what is written.
    if (IsOpen(value)) return;
    Key(name);
    Write(value);
  }

 private:
  // An object that is being written already would be written without end.
  bool IsOpen(Value value) const {
    if (value.Type.Kind != ValueKind::Shared) return false;
    // A null pointer is never on the stack, so it counts as not open and goes on to be written as
    // null.
    return Engine::Contains(_open, value.TypeAs<SharedType>().Get(value.Address));
  }
  void Key(std::string_view name) { _output.Key(name.data(), static_cast<rapidjson::SizeType>(name.size())); }
  void Text(std::string_view text) {
    _output.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
  }
  void StartObject(std::string_view typeName) {
    _output.StartObject();
    Key("$type");
    Text(std::string(typeName) + ", " + std::string(TypeTokens::ASSEMBLY));
  }

  void Write(Value value) {
    switch (value.Type.Kind) {
      case ValueKind::Boolean:
        _output.Bool(value.As<bool>());
        return;
      case ValueKind::Integer:
        return WriteInteger(value);
      case ValueKind::Enumeration:
        return WriteEnumeration(value);
      case ValueKind::Float:
        // Floating-point numbers go out as the integer that ToLong makes of them, except directly
        // inside an optional.
        _output.Int64(DataConstants::ToLong(value.As<float>()));
        return;
      case ValueKind::Double:
        _output.Int64(DataConstants::ToLong(value.As<double>()));
        return;
      case ValueKind::Text:
        return Text(value.As<std::string>());
      case ValueKind::Vector:
        return WriteVector(value);
      case ValueKind::List:
        return WriteList(value);
      case ValueKind::Dictionary:
        return WriteDictionary(value);
      case ValueKind::Optional:
        return WriteOptional(value);
      case ValueKind::Record:
        return WriteNestedRecord(value);
      case ValueKind::Shared:
        return WriteShared(value);
      case ValueKind::Link:
        return WriteLink(value);
      default:
        throw InvalidOperation("Authored data can't hold a " + ReadableTypeName(value.Type.Id().name()));
    }
  }

  void WriteInteger(Value value) {
    const auto& type = value.TypeAs<IntegerType>();
    const int64_t number = type.Get(value.Address);
    if (type.Signed) {
      _output.Int64(number);
    } else {
      // Get hands over every integer as int64_t, so a large unsigned number arrives negative. The
      // cast restores it: -1 becomes 18446744073709551615.
      _output.Uint64(static_cast<uint64_t>(number));
    }
  }

  // Writes the first listed name that has this number. A number without a name is written as a
  // plain integer, so the value isn't lost.
  void WriteEnumeration(Value value) {
    const auto& type = value.TypeAs<EnumerationType>();
    for (const auto& [number, name] : type.Names()) {
      if (number == type.Get(value.Address)) return Text(name);
    }
    WriteInteger(value);
  }

  // Components go by the alphabet.
  void WriteVector(Value value) {
    const auto& type = value.TypeAs<VectorType>();
    // Only this copy is sorted. type.Names keeps the order of the components in memory, which the
    // lookup below needs: with the names "xyzw" the keys go out as w, x, y, z, and w is read from
    // component 3.
    std::string names(type.Names);
    std::ranges::sort(names);
    _output.StartObject();
    for (const char& name : names) {
      Key({&name, 1});
      _output.Int64(DataConstants::ToLong(type.Components(value.Address)[type.Names.find(name)]));
    }
    _output.EndObject();
  }

  void WriteList(Value value) {
    const auto& type = value.TypeAs<ListType>();
    _output.StartArray();
    for (size_t i = 0; i < type.Count(value.Address); i++) {
      const Value element = type.At(value.Address, i);
      // An open object is left out without a null in its place, so later elements move up: of
      // three elements with the second open, two are written.
      if (!IsOpen(element)) Write(element);
    }
    _output.EndArray();
  }

  void WriteDictionary(Value value) {
    StartObject(TypeTokens::Instance().TypeToName(value.Type));
    value.TypeAs<DictionaryType>().ForEach(value.Address, [this](Value key, Value element) {
      const bool isText = key.Type.Kind == ValueKind::Text;
      // JSON keys are strings, so an integer key such as 5 becomes "5". Keys that aren't text are
      // read as integers.
      Key(isText ? key.As<std::string>() : std::to_string(key.TypeAs<IntegerType>().Get(key.Address)));
      Write(element);
    });
    _output.EndObject();
  }

  // Numbers that may be missing are plain ones.
  void WriteOptional(Value value) {
    const auto& type = value.TypeAs<OptionalType>();
    if (!type.HasValue(value.Address)) return void(_output.Null());
    const Value inner = type.Get(value.Address);
    switch (inner.Type.Kind) {
      case ValueKind::Float:
        // Written as it is, so 0.5 stays 0.5, without the ToLong conversion that Write would
        // apply.
        _output.Double(inner.As<float>());
        return;
      case ValueKind::Double:
        _output.Double(inner.As<double>());
        return;
      default:
        Write(inner);
    }
  }

  void WriteNestedRecord(Value value) {
    StartObject(TypeTokens::Instance().TypeToName(value.Type));
    // The record's fields come back through Visit on this same writer, and so land in the object
    // that was just started.
    value.TypeAs<RecordType>().Describe(value.Address, *this);
    _output.EndObject();
  }

  void WriteShared(Value value) {
    Object* const object = value.TypeAs<SharedType>().Get(value.Address);
    if (!object) return void(_output.Null());
    // The name comes from the object's own class, not from the class the field declares, so a
    // derived object keeps its type. The null check must come first, because typeid of a
    // dereferenced null pointer throws.
    WriteObject(TypeTokens::Instance().TypeToName(typeid(*object)), *object);
  }

  void WriteLink(Value value) {
    const Link& link = value.TypeAs<LinkType>().At(value.Address);
    if (link.IsEmpty()) return void(_output.Null());
    // "$type" names the link type as the field declares it, while "TypeName" below names the class
    // of the target.
    StartObject(TypeTokens::Instance().TypeToName(value.Type));
    Key("guid");
    Text(link.Guid);
    Key("TypeName");
    if (link.Type) {
      Text(link.Type->Token);
    } else {
      _output.Null();
    }
    _output.EndObject();
  }

  Output& _output;
  // From the outermost object to the current one; not owned.
  std::vector<Object*> _open;
};

template <class Output>
std::string Write(Record& record) {
  rapidjson::StringBuffer text;
  // The output writes into the buffer, so the buffer is declared first and outlives it.
  Output output(text);
  JsonWriter(output).WriteObject(TypeTokens::Instance().TypeToName(typeid(record)), record);
  return {text.GetString(), text.GetSize()};
}

}  // namespace

std::string WriteRecord(const Record& record, JsonLayout layout) {
  Record& described = const_cast<Record&>(record);  // a writer changes nothing, but readers use the same list
  if (layout == JsonLayout::Compact) return Write<rapidjson::Writer<rapidjson::StringBuffer>>(described);
  return Write<rapidjson::PrettyWriter<rapidjson::StringBuffer>>(described);
}

}  // namespace Zal
