/*
 * Turns a cache entry into the text of one file and back. Saving writes the metadata and then the
 * object as JSON and encrypts both together if there is a cipher. Loading decrypts, splits the
 * text where the metadata ends, and lets the handler judge the metadata before the object is built
 * from its declared type. Errors from loading and saving reach the caller, while removing and
 * clearing log them and go on. When the directories change, listeners of LocationChanged are told.
 */
#include "net/runtime/cache_strategy.h"

#include "base/values/text.h"
#include "engine/core/log.h"
#include "net/runtime/configuration.h"
#include "net/runtime/preferences.h"

// A file holds two JSON objects without anything between them: the metadata, and the entry's object, whose
// first member names its type.
namespace OrvexNet {

namespace {

constexpr const char* TYPE = "$type";

std::string FileOf(const std::string& name) { return name + ".json"; }

// Where the first of several JSON objects ends, which has no objects within.
size_t EndOfMetadata(std::string_view text) {
  // Braces within quotes don't count. In {"a":"\"}"} the backslash at 6 skips the quote at 7, the
  // brace at 8 is still text, the quote at 9 closes it, and the brace at 10 gives 11.
  bool isInText = false;
  for (size_t i = 0; i < text.size(); i++) {
    if (text[i] == '\\') {
      i++;
    } else if (text[i] == '"') {
      isInText = !isInText;
    } else if (text[i] == '}' && !isInText) {
      return i + 1;
    }
  }
  // An empty text ends here, as does one that was cut off within the metadata.
  throw Engine::FormatError("The cached entry has no metadata.");
}

void LogIgnored(const Engine::Error& error) { Engine::LogWarning("OrvexNet.Caching", error.what()); }

}  // namespace

void CacheConfiguration::Describe(Engine::Fields& fields) { fields("HumanReadable", HumanReadable); }

// The configuration is read once, here. Dropping the cipher is what makes files readable, so the
// other methods need only look at _cipher.
CacheStrategy::CacheStrategy(Engine::Ptr<ApplicationDirectoryManager> directories,
                             Engine::Ptr<CacheDeclarations> declarations,
                             const Engine::Ptr<Configuration>& configuration,
                             const Engine::Ptr<StorageCipher>& cipher)
    : _directories(std::move(directories)),
      _declarations(std::move(declarations)),
      _cipher(configuration->GetObjectOrDefault<CacheConfiguration>().HumanReadable ? nullptr : cipher) {
  // The subscription holds a bare pointer to this object, so the destructor has to remove the same
  // pair.
  _directories->PropertyChanged.Add({this, &CacheStrategy::OnDirectoriesChanged});
}

CacheStrategy::~CacheStrategy() {
  _directories->PropertyChanged.Remove({this, &CacheStrategy::OnDirectoriesChanged});
}

// Asked anew on each call and not kept, since the user's folder changes with the account.
Engine::Ptr<IDirectory> CacheStrategy::DirectoryOf(PathType location) const {
  return _directories->Get(location, PathContext::Cache);
}

Engine::Ptr<CacheEntry> CacheStrategy::Load(PathType location, const std::string& name,
                                            const ICacheHandler& handler) const {
  std::optional<std::string> text = DirectoryOf(location)->Read(FileOf(name));
  if (!text) return nullptr;
  if (_cipher) text = _cipher->Decrypt(*text);
  if (!text) throw Engine::FormatError("The cached entry is damaged, or was written with another key.");

  const size_t end = EndOfMetadata(*text);
  const auto metadata =
      Orvex::JsonMapper::To<CacheMetadata>(Orvex::JsonValue::Parse(std::string_view(*text).substr(0, end)));
  // Judged before the object is parsed, so an outdated file costs little. It's left where it is,
  // and a version that accepts it can still read it.
  if (!handler.IsValid(metadata)) return nullptr;

  // Both times start at the load. How old the file is has to be asked of TryGetWriteTime.
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  return Engine::New<CacheEntry>(
      CacheEntry{metadata, ReadObject(std::string_view(*text).substr(end)), now, now});
}

Engine::Ptr<Engine::Object> CacheStrategy::ReadObject(std::string_view text) const {
  const Orvex::JsonValue json = Orvex::JsonValue::Parse(text);
  const Orvex::JsonValue* name = json.Find(TYPE);
  // A missing type name and an undeclared one end in the same error.
  const CacheableType* type = name ? _declarations->Find(name->ToText()) : nullptr;
  if (!type) throw Engine::FormatError("The cached object is of an unknown type.");
  Engine::Ptr<Engine::Object> object = type->New();
  Orvex::JsonMapper().ReadObject(json, *object);
  return object;
}

void CacheStrategy::Save(PathType location, const std::string& name, const CacheEntry& entry) const {
  if (!entry.Object) return Remove(location, name);
  // Made before the folder is touched, so an undeclared type throws while the old file is still
  // whole.
  const std::string text = ToText(entry);
  DirectoryOf(location)->Write(FileOf(name), _cipher ? _cipher->Encrypt(text) : text, Engine::Flush::Later);
}

std::string CacheStrategy::ToText(const CacheEntry& entry) const {
  // Looks up the object's own class, not the one that the pointer names. The object must not be
  // none, which Save has checked.
  const CacheableType* type = _declarations->Find(typeid(*entry.Object));
  if (!type)
    throw Engine::InvalidOperation("An object of a type that isn't declared can't be cached on disk.");
  Orvex::JsonValue fields = Orvex::JsonMapper().WriteObject(*entry.Object);
  Orvex::JsonValue::Object object{{TYPE, type->Name()}};
  for (auto& [key, value] : *fields.As<Orvex::JsonValue::Object>()) object[key] = std::move(value);
  // Nothing marks the border. EndOfMetadata finds it only as long as the metadata has no objects
  // within.
  return Orvex::JsonMapper::From(entry.Metadata).ToJson() + Orvex::JsonValue(std::move(object)).ToJson();
}

void CacheStrategy::Remove(PathType location, const std::string& name) const {
  try {
    // Finding the folder is within the try as well, so its errors are also only logged.
    DirectoryOf(location)->Remove(FileOf(name));
  } catch (const Engine::Error& error) {
    LogIgnored(error);
  }
}

void CacheStrategy::Clear(PathType location) const {
  try {
    const Engine::Ptr<IDirectory> directory = DirectoryOf(location);
    // The first error ends the loop and is logged once.
    for (const std::string& file : directory->Scan(FileType::File)) directory->Remove(file);
  } catch (const Engine::Error& error) {
    LogIgnored(error);
  }
}

// Errors pass through to the caller here, unlike in the two methods above.
std::optional<Orvex::DateTime> CacheStrategy::TryGetWriteTime(PathType location,
                                                              const std::string& name) const {
  return DirectoryOf(location)->GetWriteTime(FileOf(name));
}

}  // namespace OrvexNet
