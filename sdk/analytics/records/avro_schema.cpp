/*
 * Writes the Avro schema of a record as JSON text by letting a sample of the record describe
 * itself to a visitor. MakeAvroSchema starts a SchemaWriter, whose TypeOf picks the Avro type of a
 * value; for a record, NamedType and FieldsOf call Describe, which comes back through Visit for
 * each field and so to TypeOf again. DefaultWriter writes the default values that some fields
 * need. The walk adds elements to the sample's lists and maps in order to see their types, so the
 * sample should be a throwaway.
 */
#include "sdk/analytics/records/avro_schema.h"

#include <set>

#include "engine/core/error.h"
#include "sdk/analytics/records/containers.h"
#include "sdk/analytics/records/test_events.h"

namespace Kestova::Analytics {

namespace {

// Adds no escapes, so the text must hold no quotes, backslashes or control characters.
std::string Quoted(std::string_view text) { return '"' + std::string(text) + '"'; }

// What readers take for a field that an older event lacks: what a new record has there.
class DefaultWriter : public Engine::Fields {
 public:
  static std::string TextOf(Engine::Value value) {
    switch (value.Type.Kind) {
      case Engine::ValueKind::Boolean:
        return value.As<bool>() ? "true" : "false";
      case Engine::ValueKind::Text:
        return Quoted(value.As<std::string>());
      case Engine::ValueKind::Enumeration: {
        const auto& type = value.TypeAs<Engine::EnumerationType>();
        // The value serves as an index, so enumerators have to count up from 0 in the order of
        // their names: ConnectionType::Mobile is 1 and gives "Mobile".
        return Quoted(type.Names()[size_t(type.Get(value.Address))].Name);
      }
      case Engine::ValueKind::Record: {
        // A nested record gets a writer of its own, which keeps its members apart from those of
        // the outer one.
        DefaultWriter record;
        value.TypeAs<Engine::RecordType>().Describe(value.Address, record);
        return "{" + record._members + "}";
      }
      // Numbers, lists, maps and optional values end here, so a field of such a type can't be
      // given the IsOptional option.
      default:
        throw Engine::ArgumentError("Such fields have no default.");
    }
  }

 private:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    _members += (_members.empty() ? "" : ",") + Quoted(name) + ":" + TextOf(value);
  }
  std::string _members;
};

class SchemaWriter : public Engine::Fields {
 public:
  // A type with a name is written out once, and then called by it.
  std::string TypeOf(Engine::Value value, const std::string& properties = "");

 private:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override;
  std::string NamedType(Engine::Value value, const std::string& properties);
  std::string FieldsOf(Engine::Value record);

  std::set<std::string> _known;
  // The fields of the record being written at the moment; FieldsOf swaps it out for nested
  // records.
  std::string _fields;
};

std::string SchemaWriter::TypeOf(Engine::Value value, const std::string& properties) {
  switch (value.Type.Kind) {
    case Engine::ValueKind::Boolean:
      return Quoted("boolean");
    case Engine::ValueKind::Integer:
      // An int64_t has 8 bytes and becomes "long"; an int32_t has 4 and becomes "int", as do
      // smaller ones.
      return Quoted(value.TypeAs<Engine::IntegerType>().Size > 4 ? "long" : "int");
    case Engine::ValueKind::Float:
      return Quoted("float");
    case Engine::ValueKind::Double:
      return Quoted("double");
    case Engine::ValueKind::Text:
      return Quoted("string");
    case Engine::ValueKind::Optional:
      // Null comes first because Avro matches a field's default against the first type of a union,
      // and the default written by Visit is null.
      return "[\"null\"," + TypeOf(value.TypeAs<Engine::OptionalType>().Get(value.Address)) + "]";
    case Engine::ValueKind::List: {
      // Must come before the general case, as Bytes is a list too and would become an array.
      if (value.Type.Id() == typeid(Bytes)) return Quoted("bytes");
      const auto& type = value.TypeAs<Engine::ListType>();
      // An empty list has no element to look at, so one is appended and its type taken.
      return R"({"type":"array","items":)" + TypeOf(type.At(value.Address, type.Append(value.Address, 1))) +
             "}";
    }
    case Engine::ValueKind::Dictionary: {
      // An entry is added just to see the type of its value. Avro map keys are strings, so the
      // key's type isn't written.
      const Engine::Value element =
          value.TypeAs<Engine::DictionaryType>().Insert(value.Address, [](Engine::Value) {});
      return R"({"type":"map","values":)" + TypeOf(element) + "}";
    }
    default:
      return NamedType(value, properties);
  }
}

// Those that games don't report themselves.
std::string PropertyOf(const std::string& name) {
  static const std::set<std::string> internal{"AdjustEvent",
                                              "AnalyticsClientError",
                                              "AppBackgrounded",
                                              "AppleSubscriptionNotification",
                                              "GoogleSubscription",
                                              "TestEvent",
                                              "UniversalDecoder",
                                              "Webhook",
                                              "AppleReceiptInfo",
                                              "GooglePubsubMessage",
                                              "TestRecord",
                                              "TestUUID",
                                              "TestEnum"};
  // Starts with a comma because it is appended to an object already begun. The names are those
  // that NamedType writes, hence "TestUUID" for TestUuid.
  return internal.contains(name) ? R"(,"sdk-internal":"true")" : "";
}

std::string SchemaWriter::NamedType(Engine::Value value, const std::string& properties) {
  const std::type_info& type = value.Type.Id();
  // Null is a basic type of Avro and has no definition, so it leaves before the name is recorded.
  if (type == typeid(Nothing)) return Quoted("null");
  const bool isFixed = type == typeid(Uuid) || type == typeid(TestUuid);
  const std::string name = type == typeid(Uuid)       ? "UUID"
                           : type == typeid(TestUuid) ? "TestUUID"
                                                      : NameOfRecord(type);
  // The name is recorded before the fields are written, so a record that contains itself, say
  // through a list, refers to itself by name instead of recursing without end. Names carry no C++
  // namespace, so two types with the same bare name would count as one.
  if (!_known.insert(name).second) return Quoted(name);
  // Begins with the quote that closes the type: {"type":"fixed joined to this gives
  // {"type":"fixed","name":"UUID" and so on. With one namespace for all types, a bare name is
  // enough to refer to them.
  const std::string rest = R"(","name":")" + name + R"(","namespace":"qzv.analytics.event")";
  const std::string end = PropertyOf(name) + properties + "}";
  if (isFixed) return R"({"type":"fixed)" + rest + R"(,"size":16)" + end;
  if (value.Type.Kind == Engine::ValueKind::Record)
    return R"({"type":"record)" + rest + R"(,"fields":[)" + FieldsOf(value) + "]" + end;
  std::string symbols;
  for (const Engine::EnumerationName& symbol : value.TypeAs<Engine::EnumerationType>().Names())
    symbols += (symbols.empty() ? "" : ",") + Quoted(symbol.Name);
  return R"({"type":"enum)" + rest + R"(,"symbols":[)" + symbols + "]" + end;
}

std::string SchemaWriter::FieldsOf(Engine::Value record) {
  // Sets the outer record's unfinished fields aside, so that the nested record starts empty, and
  // puts them back on return.
  const std::string outer = std::exchange(_fields, "");
  record.TypeAs<Engine::RecordType>().Describe(record.Address, *this);
  return std::exchange(_fields, outer);
}

// What may be absent is so by default, unless events have to say it.
void SchemaWriter::Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions& options) {
  // Three cases: an optional field gets the sample's value as default, a nullable one gets null,
  // and the rest get none. The count of MetricStats gives
  // {"name":"count","default":null,"type":["null","int"]}.
  std::string initial;
  if (options.IsOptional) {
    initial = R"(,"default":)" + DefaultWriter::TextOf(value);
  } else if (value.Type.Kind == Engine::ValueKind::Optional && !options.IsRequired) {
    initial = R"(,"default":null)";
  }
  const std::string type = TypeOf(value);
  _fields += std::string(_fields.empty() ? "" : ",") + R"({"name":)" + Quoted(name) + initial +
             R"(,"type":)" + type + "}";
}

}  // namespace

std::string NameOfRecord(const std::type_info& type) {
  const std::string name = Engine::ReadableTypeName(type.name());
  // Cuts after the last colon: "Kestova::Analytics::AppInit" gives "AppInit". Without a colon,
  // npos + 1 is 0 and the whole name stays.
  return name.substr(name.rfind(':') + 1);
}

std::string SubjectOf(const std::type_info& event) {
  const bool isContainer =
      event == typeid(MessageBox) || event == typeid(Message) || event == typeid(VersionInfo);
  // AppInit gives "AnalyticsEvent.AppInit-value", and MessageBox gives
  // "AnalyticsEventContainer.MessageBox-value".
  return (isContainer ? "AnalyticsEventContainer." : "AnalyticsEvent.") + NameOfRecord(event) + "-value";
}

std::string MakeAvroSchema(Engine::Value record, int32_t schemaId) {
  std::string properties;
  // Zero means no subject. For AppInit with 1213 the text is
  // ,"subject":"AnalyticsEvent.AppInit-value","subject-id":"1213", with the number as a string.
  if (schemaId != 0)
    properties = R"(,"subject":")" + SubjectOf(record.Type.Id()) + R"(","subject-id":")" +
                 std::to_string(schemaId) + '"';
  // A new writer knows no names yet, so each schema is complete in itself. The properties reach
  // the outermost type only.
  return SchemaWriter().TypeOf(record, properties);
}

}  // namespace Kestova::Analytics
