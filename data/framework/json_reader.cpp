/*
 * Turns JSON into records and other values in two steps. Parser has simdjson check the whole text
 * and lay it out as a tree; JsonReader then walks the tree along with the run-time description of
 * the target, Read choosing a method by the kind of value and the methods calling Read again for
 * what is inside. A chain of Steps on the stack remembers the members on the way, so that Fail can
 * say where a value doesn't fit. ReadRecord logs such a failure, while ReadValue passes it on. The
 * tree lives in the Parser's memory, so the Parser must outlast the reading.
 */
#include <simdjson.h>
#include <unordered_map>

#include "base/json/json_fault.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/authored_json.h"
#include "data/framework/data_constants.h"
#include "data/framework/type_tokens.h"
#include "engine/fields/field_table.h"

namespace Zal {
namespace {

using namespace Engine;
namespace dom = simdjson::dom;

// The parser refuses deeper texts, which also bounds how deep Read can call itself.
constexpr size_t MAX_DEPTH = 128;
// simdjson counts the elements of a list up to here, and gives this number for all longer ones.
constexpr size_t UNCOUNTED = 0xFFFFFF;
// In bytes: a parser that has grown beyond 1 MiB is freed with its memory.
constexpr size_t MAX_KEPT_CAPACITY = 1 << 20;

// Parsers keep their memory from one text to the next, one for each thread, unless a text was very large.
class Parser {
 public:
  // Taking the idle parser leaves none behind, so a second Parser on the same thread makes its own
  // and can't overwrite the first one's tree.
  Parser() : _parser(idle ? std::move(idle) : std::make_unique<dom::parser>()) {
    // A new parser has simdjson's own limit of depth. 65536 bytes are a start; it grows with
    // larger texts.
    if (_parser->max_depth() != MAX_DEPTH) _ = _parser->allocate(MAX_KEPT_CAPACITY / 16, MAX_DEPTH);
  }
  ~Parser() {
    if (_parser->capacity() <= MAX_KEPT_CAPACITY) idle = std::move(_parser);
  }

  dom::element Parse(std::string_view json) {
    dom::element root;
    auto error = _parser->parse(json.data(), json.size()).get(root);
    // Only a text with broken UTF-8 pays for the repaired copy. The copy may go at once, since
    // simdjson keeps strings in its own buffer.
    if (error == simdjson::UTF8_ERROR) error = _parser->parse(Orvex::ToValidUtf8(json)).get(root);
    if (!error) return root;
    const std::string fault = Orvex::FindJsonFault(json);
    throw FormatError("Malformed JSON: " + (fault.empty() ? simdjson::error_message(error) : fault));
  }

 private:
  static thread_local std::unique_ptr<dom::parser> idle;
  std::unique_ptr<dom::parser> _parser;
  simdjson::error_code _;
};
thread_local std::unique_ptr<dom::parser> Parser::idle;

class JsonReader {
 public:
  // A few characters can stand for a large record, so there may be only so many records in a text.
  explicit JsonReader(size_t textSize) : _recordsLeft(4096 + textSize / 16) {}
  JsonReader(const JsonReader&) = delete;
  JsonReader& operator=(const JsonReader&) = delete;

  Ptr<Record> ReadRoot(dom::element json, const AuthoredType& declared);
  void Read(dom::element json, Value value);

 private:
  dom::object ObjectOf(dom::element json);
  const AuthoredType* NamedType(dom::object object);
  void ReadObject(dom::object json, Object& object, const void* type);
  void ReadFields(dom::object json, void* object, FieldTable& table);
  void CountRecords(size_t count);
  void ReadInteger(dom::element json, Value value);
  void ReadEnumeration(dom::element json, Value value);
  int64_t IntegerIn(dom::element json);
  std::string_view TextIn(dom::element json);
  void ReadText(dom::element json, std::string& text);
  void ReadVector(dom::element json, Value value);
  void ReadList(dom::element json, Value value);
  void ReadDictionary(dom::element json, Value value);
  void ReadOptional(dom::element json, Value value);
  void ReadNestedRecord(dom::element json, Value value);
  void ReadShared(dom::element json, Value value);
  void ReadLink(dom::element json, Value value);
  [[noreturn]] void Fail(const std::string& reason) const;

  // A member that is being read, and the one that it is within.
  struct Step {
    std::string_view Name;
    const Step* Before;
  };

  const Step* _place = nullptr;
  size_t _recordsLeft;
  // The fields of each class that this thread has read, under the address of what describes the class.
  static thread_local std::unordered_map<const void*, FieldTable> _tables;
};

// No lock is needed, as each thread has its own. Nested records add tables while ReadFields still
// uses one: an unordered_map keeps references to its elements valid when it grows.
thread_local std::unordered_map<const void*, FieldTable> JsonReader::_tables;

// Goes from the innermost member outwards and puts each name in front: "w", then "b.w". Elements
// of a list add no step, so only the list is named.
void JsonReader::Fail(const std::string& reason) const {
  std::string place;
  for (const Step* step = _place; step; step = step->Before) {
    place = std::string(step->Name) + (place.empty() ? "" : ".") + place;
  }
  throw AuthoredDataError(place.empty() ? reason : reason + " (in " + place + ")");
}

dom::object JsonReader::ObjectOf(dom::element json) {
  dom::object object;
  if (json.get(object)) Fail("An object is missing");
  return object;
}

// The class that the object's first member names, or none.
const AuthoredType* JsonReader::NamedType(dom::object object) {
  // Only the first member counts; ReadFields skips a "$type" that stands later.
  const auto first = object.begin();
  if (first == object.end() || first.key() != "$type") return nullptr;
  try {
    return &TypeTokens::Instance().BindToType(TextIn(first.value()));
  } catch (const InvalidOperation& error) {
    Fail(error.what());
  }
}

void JsonReader::ReadObject(dom::object json, Object& object, const void* type) {
  const auto describe = [&](Fields& fields) { object.Describe(fields); };
  // Describe runs only for the first object under this key; later objects use the finished table,
  // whose fields In finds within each object.
  ReadFields(json, &object, _tables.try_emplace(type, &object, describe).first->second);
}

void JsonReader::ReadFields(dom::object json, void* object, FieldTable& table) {
  Step step{"", _place};
  _place = &step;
  FieldTable::Field* last = &table.Start();
  for (const auto [name, value] : json) {
    if (name == "$type") continue;
    FieldTable::Field* const field = table.FindAfter(*last, name);
    if (!field) continue;
    last = field;
    step.Name = name;
    Read(value, field->In(object));
  }
  // An exception skips this, but the message is complete by then and the reader isn't used again.
  _place = step.Before;
}

// To be called before memory is taken for them.
void JsonReader::CountRecords(size_t count) {
  // Compared before it is subtracted, as an unsigned number would wrap around.
  if (count > _recordsLeft) Fail("Too many records for a text of this size");
  _recordsLeft -= count;
}

Ptr<Record> JsonReader::ReadRoot(dom::element json, const AuthoredType& declared) {
  if (json.is_null()) return nullptr;
  const dom::object object = ObjectOf(json);
  const AuthoredType* const named = NamedType(object);
  // A text for a Toy that names Ball makes a Ball, which the Cast below then accepts as a Toy.
  const AuthoredType& type = named ? *named : declared;
  if (!type.New) Fail(type.Name() + " is no record that can be made");
  Ptr<Record> record = type.New();
  if (declared.Cast && !declared.Cast(*record)) Fail(type.Name() + " is no " + declared.Name());
  ReadObject(object, *record, &type);
  return record;
}

void JsonReader::Read(dom::element json, Value value) {
  switch (value.Type.Kind) {
    case ValueKind::Boolean:
      // A number counts as true unless it rounds to 0, as 0.4 does.
      if (json.get(value.As<bool>())) value.As<bool>() = IntegerIn(json) != 0;
      return;
    case ValueKind::Integer:
      return ReadInteger(json, value);
    case ValueKind::Enumeration:
      return ReadEnumeration(json, value);
    case ValueKind::Float:
      value.As<float>() = DataConstants::FromLong(IntegerIn(json));
      return;
    case ValueKind::Double:
      value.As<double>() = DataConstants::FromLong(IntegerIn(json));
      return;
    case ValueKind::Text:
      return ReadText(json, value.As<std::string>());
    case ValueKind::Vector:
      return ReadVector(json, value);
    case ValueKind::List:
      return ReadList(json, value);
    case ValueKind::Dictionary:
      return ReadDictionary(json, value);
    case ValueKind::Optional:
      return ReadOptional(json, value);
    case ValueKind::Record:
      return ReadNestedRecord(json, value);
    case ValueKind::Shared:
      return ReadShared(json, value);
    case ValueKind::Link:
      return ReadLink(json, value);
    default:
      Fail("Authored data can't hold a " + ReadableTypeName(value.Type.Id().name()));
  }
}

// Whole numbers, fractions rounded to the nearest one, and texts that are a number.
int64_t JsonReader::IntegerIn(dom::element json) {
  int64_t integer;
  // Tried before double, which holds every whole number only up to 2^53: 9007199254740993 would
  // become 9007199254740992.
  if (!json.get(integer)) return integer;
  double real;
  // Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
  if (!json.get(real)) return Orvex::ToInteger<int64_t>(Orvex::RoundHalfToEven(real));
  std::string_view text;
  if (!json.get(text)) {
    if (const auto number = Orvex::ParseInteger(text)) return *number;
  }
  Fail("A number is missing");
}

std::string_view JsonReader::TextIn(dom::element json) {
  std::string_view text;
  if (json.get(text)) Fail("A text is missing");
  return text;
}

void JsonReader::ReadText(dom::element json, std::string& text) {
  std::string_view plain;
  if (!json.get(plain)) {
    text = std::string(plain);  // faster than to assign it, as the text is mostly empty so far
  } else if (json.is_null()) {
    text.clear();
  } else if (json.is_number() || json.is_bool()) {
    // A number or boolean keeps its JSON spelling, so true becomes the text "true".
    text = simdjson::minify(json);
  } else {
    Fail("A text is missing");
  }
}

void JsonReader::ReadInteger(dom::element json, Value value) {
  const auto& type = value.TypeAs<IntegerType>();
  uint64_t large;
  // Numbers above the int64 range are handed on with the same bits: 18446744073709551615 goes to
  // Set as -1.
  const bool isLarge = type.Size == 8 && !type.Signed && json.is_uint64() && !json.get(large);
  if (!type.Set(value.Address, isLarge ? static_cast<int64_t>(large) : IntegerIn(json))) {
    Fail("The number is out of range");
  }
}

void JsonReader::ReadEnumeration(dom::element json, Value value) {
  const auto& type = value.TypeAs<EnumerationType>();
  std::string_view text;
  if (json.get(text)) return ReadInteger(json, value);
  // The exact name is sought first, so that names which differ only in case stay apart.
  for (const auto& [number, name] : type.Names()) {
    if (name == text) return void(type.Set(value.Address, number));
  }
  for (const auto& [number, name] : type.Names()) {
    if (Orvex::EqualsIgnoringCase(name, text)) return void(type.Set(value.Address, number));
  }
  // A text such as "1" is taken as the number; the check gives other texts a message that names
  // the enumeration.
  if (!Orvex::ParseInteger(text))
    Fail("\"" + std::string(text) + "\" is no " + ReadableTypeName(type.Id().name()));
  ReadInteger(json, value);
}

void JsonReader::ReadVector(dom::element json, Value value) {
  const auto& type = value.TypeAs<VectorType>();
  const dom::object object = ObjectOf(json);
  // Each letter of Names is a component, looked up by name, so their order in the text is free but
  // none may be missing.
  for (size_t i = 0; i < type.Names.size(); i++) {
    dom::element component;
    if (object[type.Names.substr(i, 1)].get(component)) Fail("A component is missing");
    type.Components(value.Address)[i] = DataConstants::FromLong(IntegerIn(component));
  }
}

void JsonReader::ReadList(dom::element json, Value value) {
  const auto& type = value.TypeAs<ListType>();
  if (json.is_null()) return type.Clear(value.Address);
  dom::array array;
  if (json.get(array)) Fail("A list is missing");
  if (array.size() >= UNCOUNTED) Fail("The list is too long");
  // Append makes all records at once, so they are counted before it. Shared records are counted
  // one by one in ReadShared.
  if (type.Element().Kind == ValueKind::Record) CountRecords(array.size());
  size_t place = type.Append(value.Address, array.size());
  for (const dom::element element : array) {
    const Value added = type.At(value.Address, place++);
    // A null among records held by value leaves the new record with its defaults.
    if (!element.is_null() || added.Type.Kind != ValueKind::Record) Read(element, added);
  }
}

void JsonReader::ReadDictionary(dom::element json, Value value) {
  const auto& type = value.TypeAs<DictionaryType>();
  if (json.is_null()) return type.Clear(value.Address);
  for (const auto [key, element] : ObjectOf(json)) {
    if (key == "$type") continue;
    // A count that Insert doesn't change shows that the key was there; the later value is then
    // read into the same entry.
    const size_t count = type.Count(value.Address);
    if (type.Element().Kind == ValueKind::Record) CountRecords(1);
    // Fills the key in its own type: text as it is, or a whole number such as "12" that fits.
    const Value entry = type.Insert(value.Address, [&, name = key](Value place) {
      if (place.Type.Kind == ValueKind::Text) {
        place.As<std::string>() = name;
      } else {
        const auto number = Orvex::ParseInteger(name);
        if (place.Type.Kind != ValueKind::Integer || !number ||
            !place.TypeAs<IntegerType>().Set(place.Address, *number)) {
          Fail("\"" + std::string(name) + "\" is no key");
        }
      }
    });
    // Set only after the key, so a bad key is reported at the dictionary itself.
    const Step step{key, _place};
    _place = &step;
    if (type.Count(value.Address) == count)
      LogWrapper::LogWarning(LogGroup::Data, "Met twice: " + std::string(key));
    Read(element, entry);
    _place = step.Before;
  }
}

// Numbers that may be missing are plain ones.
void JsonReader::ReadOptional(dom::element json, Value value) {
  const auto& type = value.TypeAs<OptionalType>();
  if (json.is_null()) return type.Reset(value.Address);
  const Value inner = type.Get(value.Address);
  double real;
  // So 0.5 stays 0.5 here, whereas Read would round it to 0 before dividing by ten million.
  if (inner.Type.Kind == ValueKind::Float && !json.get(real)) {
    inner.As<float>() = static_cast<float>(real);
  } else if (inner.Type.Kind == ValueKind::Double && !json.get(real)) {
    inner.As<double>() = real;
  } else {
    Read(json, inner);
  }
}

void JsonReader::ReadNestedRecord(dom::element json, Value value) {
  const dom::object object = ObjectOf(json);
  const AuthoredType* const named = NamedType(object);
  // The record lies within its owner and can't change its class, so a derived one is refused here,
  // while ReadShared accepts it.
  if (named && (!named->Id || *named->Id != value.Type.Id())) {
    Fail(named->Name() + " is no " + ReadableTypeName(value.Type.Id().name()));
  }
  const auto describe = [&](Fields& fields) { value.TypeAs<RecordType>().Describe(value.Address, fields); };
  ReadFields(object, value.Address, _tables.try_emplace(&value.Type, value.Address, describe).first->second);
}

void JsonReader::ReadShared(dom::element json, Value value) {
  const auto& type = value.TypeAs<SharedType>();
  if (json.is_null()) return void(type.Set(value.Address, nullptr));
  const dom::object object = ObjectOf(json);
  const AuthoredType* const named = NamedType(object);
  if (named && !named->New) Fail(named->Name() + " is no record that can be made");
  CountRecords(1);
  const Ptr<Object> made = named ? Ptr<Object>(named->New()) : type.New();
  if (!made) Fail("Which " + ReadableTypeName(type.Target().name()) + " it is isn't said");
  if (!type.Set(value.Address, made))
    Fail(named->Name() + " is no " + ReadableTypeName(type.Target().name()));
  ReadObject(object, *made, named ? static_cast<const void*>(named) : &type);
}

void JsonReader::ReadLink(dom::element json, Value value) {
  const auto& type = value.TypeAs<LinkType>();
  Link& link = type.At(value.Address);
  // A text that is null or has no "guid" therefore leaves an empty link, not the constructor's.
  link.Guid.clear();
  if (json.is_null()) return;
  for (const auto [key, element] : ObjectOf(json)) {
    if (key == "guid") {
      ReadText(element, link.Guid);
    } else if (key == "TypeName") {
      try {
        link.Type = element.is_null() ? nullptr : &TypeTokens::Instance().NameToType(TextIn(element));
      } catch (const InvalidOperation& error) {
        Fail(error.what());
      }
    } else if (key == "$type") {
      std::string_view name = TextIn(element);
      // "[An]@, x" is cut at the comma and compared as "[An]@". A link type without a name accepts
      // whatever the text says.
      name = name.substr(0, name.find(','));
      if (name != type.Name() && !type.Name().empty())
        Fail(std::string(name) + " is no " + std::string(type.Name()));
    }
  }
}

}  // namespace

Ptr<Record> ReadRecord(std::string_view json, const AuthoredType& type, std::string_view name) {
  Parser parser;
  // Outside the try, so that malformed JSON reaches the caller while a misfit gives none.
  const dom::element root = parser.Parse(json);
  try {
    return JsonReader(json.size()).ReadRoot(root, type);
  } catch (const AuthoredDataError& error) {
    LogWrapper::LogErrorFormat("{0} {1} can't be read: {2}", type.Name(), name, error.what());
    return nullptr;
  }
}

void ReadValue(std::string_view json, Value value) {
  Parser parser;
  // When this throws, the value may be partly filled.
  JsonReader(json.size()).Read(parser.Parse(json), value);
}

}  // namespace Zal
