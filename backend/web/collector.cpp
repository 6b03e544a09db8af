#include "backend/web/collector.h"

#include <avro.h>
#include <filesystem>
#include <fstream>

#include "base/json/json_value.h"
#include "base/values/numbers.h"
#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/files/file.h"
#include "sdk/analytics/records/all_events.h"
#include "sdk/analytics/records/avro_schema.h"
#include "sdk/analytics/records/containers.h"

namespace Backend {

using Orvex::JsonValue;

namespace {

void Check(int result) {
  if (result != 0) throw Engine::FormatError(std::string("Events can't be read: ") + avro_strerror());
}

std::string ToDigits(const void* data, size_t size) {
  constexpr const char* DIGITS = "0123456789abcdef";
  std::string text;
  for (const auto* byte = static_cast<const uint8_t*>(data); size-- > 0; byte++)
    text += {DIGITS[*byte >> 4], DIGITS[*byte & 15]};
  return text;
}

void FreeType(avro_value_iface_t* type) { avro_value_iface_decref(type); }

// A value with the schema that it was read by.
class AvroValue {
 public:
  AvroValue(const std::string& schema, std::string_view bytes) {
    avro_schema_t parsed = nullptr;
    Check(avro_schema_from_json_length(schema.data(), schema.size(), &parsed));
    _schema.reset(parsed);
    _type.reset(avro_generic_class_from_schema(parsed));
    Check(avro_generic_value_new(_type.get(), &_value));
    _content.reset(&_value);
    _reader.reset(avro_reader_memory(bytes.data(), int64_t(bytes.size())));
    Check(avro_value_read(_reader.get(), &_value));
  }

  JsonValue ToJson() { return ToJson(_value); }

 private:
  static JsonValue ToJson(avro_value_t& value);
  static JsonValue PartsToJson(avro_value_t& value, bool areNamed);

  template <class T, auto FREE>
  struct Free {
    void operator()(T* one) const { FREE(one); }
  };
  template <class T, auto FREE>
  using Owned = std::unique_ptr<T, Free<T, FREE>>;

  Owned<avro_obj_t, avro_schema_decref> _schema;
  Owned<avro_value_iface_t, FreeType> _type;
  Owned<avro_reader_t_, avro_reader_free> _reader;
  avro_value_t _value = {};
  Owned<avro_value_t, avro_value_decref> _content;
};

JsonValue AvroValue::PartsToJson(avro_value_t& value, bool areNamed) {
  size_t count = 0;
  Check(avro_value_get_size(&value, &count));
  JsonValue::Object members;
  JsonValue::Array items;
  for (size_t i = 0; i < count; i++) {
    avro_value_t part;
    const char* name = nullptr;
    Check(avro_value_get_by_index(&value, i, &part, &name));
    if (areNamed) {
      members[name] = ToJson(part);
    } else {
      items.push_back(ToJson(part));
    }
  }
  return areNamed ? JsonValue(members) : JsonValue(items);
}

JsonValue AvroValue::ToJson(avro_value_t& value) {
  const void* data = nullptr;
  const char* text = nullptr;
  size_t size = 0;
  int32_t number = 0;
  int64_t large = 0;
  float single = 0;
  double real = 0;
  switch (avro_value_get_type(&value)) {
    case AVRO_NULL:
      return nullptr;
    case AVRO_BOOLEAN:
      return Check(avro_value_get_boolean(&value, &number)), JsonValue(number != 0);
    case AVRO_INT32:
      return Check(avro_value_get_int(&value, &number)), JsonValue(number);
    case AVRO_INT64:
      return Check(avro_value_get_long(&value, &large)), JsonValue(large);
    case AVRO_FLOAT:
      return Check(avro_value_get_float(&value, &single)), JsonValue(single);
    case AVRO_DOUBLE:
      return Check(avro_value_get_double(&value, &real)), JsonValue(real);
    case AVRO_STRING:
      return Check(avro_value_get_string(&value, &text, &size)), JsonValue(std::string(text, size - 1));
    case AVRO_BYTES:
      return Check(avro_value_get_bytes(&value, &data, &size)), JsonValue(ToDigits(data, size));
    case AVRO_FIXED:
      return Check(avro_value_get_fixed(&value, &data, &size)), JsonValue(ToDigits(data, size));
    case AVRO_ENUM:
      Check(avro_value_get_enum(&value, &number));
      return avro_schema_enum_get(avro_value_get_schema(&value), number);
    case AVRO_UNION: {
      avro_value_t branch;
      Check(avro_value_get_current_branch(&value, &branch));
      return ToJson(branch);
    }
    default:
      return PartsToJson(value, avro_value_get_type(&value) != AVRO_ARRAY);
  }
}

std::string TextAt(const JsonValue& json, const std::string& name) {
  const JsonValue* const value = json.Find(name);
  return value ? value->ToText() : "";
}

// Clients may claim to be anybody: only letters and digits get into the name of a file.
std::string FileOf(const JsonValue& event) {
  for (const char* const owner : {"userId", "deviceId"}) {
    const JsonValue* const identifier = event.Find(owner);
    std::string name = identifier ? TextAt(*identifier, "value") : "";
    std::erase_if(name, [](unsigned char letter) { return !std::isalnum(letter); });
    if (!name.empty()) return name.substr(0, 64) + ".jsonl";
  }
  return "unknown.jsonl";
}

std::string BytesOf(const std::string& digits) {
  std::string bytes;
  for (size_t i = 0; i + 1 < digits.size(); i += 2)
    bytes += char(std::stoi(digits.substr(i, 2), nullptr, 16));
  return bytes;
}

std::vector<std::string_view> LinesOf(std::string_view text) {
  std::vector<std::string_view> lines;
  while (!text.empty()) {
    const size_t end = std::min(text.find('\n'), text.size());
    if (end > 0) lines.push_back(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return lines;
}

// None in a line that breaks off. Reading the whole of it would take long for many.
std::optional<std::string> IdentifierIn(std::string_view line) {
  constexpr std::string_view NAME = R"("eventUUID":")";
  const size_t start = line.find(NAME), end = line.find('"', start + NAME.size());
  if (start == line.npos || end == line.npos || line.back() != '}') return std::nullopt;
  return std::string(line.substr(start + NAME.size(), end - start - NAME.size()));
}

// --- What a validator says of an event

using Kestova::Analytics::ValidatorResults;

void Find(ValidatorResults& results, int32_t& count, const char* severity, const std::string& message,
          std::vector<std::string> keys = {}) {
  results.Results.push_back({severity, message, "backend", "collector", std::move(keys)});
  results.Total++;
  count++;
}

// Texts may be empty on purpose. What every header has may not be missing.
void CheckFields(const JsonValue::Object& event, ValidatorResults& results) {
  for (const auto& [name, value] : event) {
    const std::string* const text = value.As<std::string>();
    if (text && text->empty()) Find(results, results.Infos, "Info", name + " is empty", {name});
  }
  if (!event.Contains("sessionUUID")) return;  // the few without a header
  for (const char* const name : {"deviceId", "clientEpochMs", "game"}) {
    const JsonValue* const value = event.Find(name);
    const bool isThere = value && !value->IsNull() && value->ToText() != "0";
    if (!isThere) Find(results, results.Warns, "Warn", std::string(name) + " is missing", {name});
  }
}

}  // namespace

Collector::Collector(const Engine::Folder& folder) : _folder(folder.PathOf(FOLDER)) {
  for (const std::string& file : _folder.List()) {
    LetOldOnesGo(file);
    const std::string text = _folder.Read(file);
    for (const std::string_view line : LinesOf(text)) {
      if (const auto identifier = IdentifierIn(line)) {
        _known.insert(*identifier);
      } else {
        Engine::LogWarning("Backend",
                           "An event was written only in part: " + std::string(line.substr(0, 80)));
      }
    }
    // The next event must not stand on its line.
    if (!text.empty() && text.back() != '\n') std::ofstream(_folder.PathOf(file), std::ios::app) << std::endl;
  }
}

// A player's latest hours are enough, and are read at once when the backend starts.
void Collector::LetOldOnesGo(const std::string& file) {
  constexpr uintmax_t LARGEST = 4 << 20, KEPT = 2 << 20;
  const std::string path = _folder.PathOf(file);
  if (std::filesystem::file_size(path) <= LARGEST) return;
  std::string text(KEPT, '\0');
  std::ifstream stream(path, std::ios::binary);
  stream.seekg(-int64_t(KEPT), std::ios::end);
  if (!stream.read(text.data(), int64_t(KEPT))) throw Engine::FileError("Events can't be read: " + path);
  // Where it begins, a line is cut.
  _folder.Write(file, std::string_view(text).substr(text.find('\n') + 1));
}

void Collector::Take(const std::string& box) {
  const JsonValue messages =
      AvroValue(Kestova::Analytics::AvroSchemaOf<Kestova::Analytics::MessageBox>(), box).ToJson();
  std::vector<JsonValue> events;
  for (const JsonValue& message : *messages.Find("messages")->As<JsonValue::Array>()) {
    const int64_t id = *message.Find("avroSchemaId")->As<int64_t>();
    const std::string* const schema = Kestova::Analytics::FindAvroSchema(int32_t(id));
    if (!schema) throw Engine::FormatError("There is no event with the schema " + std::to_string(id));
    JsonValue event = AvroValue(*schema, BytesOf(TextAt(message, "avroBytes"))).ToJson();
    if (TextAt(event, "sessionUUID").empty()) throw Engine::FormatError("An event has no session.");
    JsonValue::Object& members = *event.As<JsonValue::Object>();
    const std::string subject = TextAt(message, "subject");
    members["event"] = subject.substr(subject.find('.') + 1, subject.rfind('-') - subject.find('.') - 1);
    members["isAddressMasked"] = *messages.Find("maskIpAddress");
    events.push_back(std::move(event));
  }
  std::filesystem::create_directories(_folder.Path());
  for (const JsonValue& event : events) {
    if (!_known.insert(TextAt(event, "eventUUID")).second) continue;
    std::ofstream file(_folder.PathOf(FileOf(event)), std::ios::app);
    file << event.ToJson() << std::endl;
    if (!file) throw Engine::FileError("Events can't be written.");
    file.close();
    LetOldOnesGo(FileOf(event));
  }
}

ValidatorResults Collector::Validate(const std::string& contentType, const std::string& event) {
  ValidatorResults results;
  const auto id = Orvex::ParseInteger(std::string_view(contentType).substr(contentType.rfind('/') + 1));
  try {
    const std::string* const schema = id ? Kestova::Analytics::FindAvroSchema(int32_t(*id)) : nullptr;
    if (!schema) throw Engine::FormatError("There is no event with the schema " + contentType);
    const JsonValue json = AvroValue(*schema, event).ToJson();
    CheckFields(*json.As<JsonValue::Object>(), results);
  } catch (const Engine::FormatError& error) {
    Find(results, results.Errors, "Error", error.what());
  }
  return results;
}

}  // namespace Backend
