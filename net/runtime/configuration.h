// The configuration document: one JSON object per platform, written by those who build the application, that
// names the environment and the servers and tunes the framework. Never changes once it is read; any thread.
//
// Single values are read by key; a component with several settings has a section of its own, a record whose
// fields stand under the name that it declares:
//   struct CacheConfiguration {
//     static constexpr const char* SECTION = "Cache";
#pragma once
#include <optional>
#include <string>

#include "base/json/json_mapper.h"
#include "base/values/time.h"
#include "engine/core/ptr.h"

namespace OrvexNet {

class DirectoryManager;
class PlatformInformation;

class MissingConfigurationException : public Engine::FileError {
 public:
  MissingConfigurationException() : FileError("No configuration detected!") {}
};
class InvalidConfigurationException : public Engine::InvalidOperation {
 public:
  explicit InvalidConfigurationException(std::exception_ptr cause)
      : InvalidOperation("Error loading configuration.", cause) {}
};

// Values that this run uses instead of the document's, such as the address of its backend.
struct ConfigurationOverrides {
  Orvex::JsonValue::Object Values;
};

class Configuration {
 public:
  // Reads the platform's document among the files that ship with the client. The overrides may be none.
  Configuration(const Engine::Ptr<DirectoryManager>& directories,
                const Engine::Ptr<PlatformInformation>& platform,
                const Engine::Ptr<ConfigurationOverrides>& overrides);
  explicit Configuration(Orvex::JsonValue::Object document) : _document(std::move(document)) {}

  // A text, or a number or boolean in its invariant form; none when it is absent or null. An object or a list
  // where a single value is expected throws InvalidOperation.
  std::optional<std::string> TryGetString(const std::string& key) const;
  std::string GetString(const std::string& key, const std::string& fallback = "") const {
    return TryGetString(key).value_or(fallback);
  }
  // None also for a single value of another kind, as for the two below.
  std::optional<int64_t> TryGetInteger(const std::string& key) const;
  std::optional<bool> TryGetBoolean(const std::string& key) const;
  // Given in milliseconds.
  std::optional<Orvex::TimeSpan> TryGetDuration(const std::string& key) const;
  // Given as the member's number; the one numbered 0 when it is absent.
  template <class T>
  T GetEnumeration(const std::string& key) const {
    return static_cast<T>(TryGetInteger(key).value_or(0));
  }
  bool Has(const std::string& key) const { return _document.Contains(key); }

  // The section of T. What it doesn't say, and all of it when it is absent or can't be read, keeps T's
  // defaults.
  template <class T>
  T GetObjectOrDefault() const {
    T section;
    return ReadSection(T::SECTION, {&section, Engine::TypeOf<T>()}) ? section : T();
  }

 private:
  bool ReadSection(const std::string& key, Engine::Value record) const;

  Orvex::JsonValue::Object _document;
};

}  // namespace OrvexNet
