#include "net/runtime/preferences.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/files/file.h"
#include "engine/scene/world.h"
#include "net/runtime/configuration.h"

namespace OrvexNet {

namespace {

// Marks an encrypted file.
constexpr std::string_view HEADER = "ONET";

}  // namespace

StorageCipher::StorageCipher(const Engine::Ptr<Configuration>& configuration)
    : AuthenticatedCipher(configuration->GetString("StorageKey")) {}

Preferences::Preferences(Engine::Ptr<DirectoryManager> directories, Engine::Ptr<StorageCipher> cipher)
    : Preferences(std::move(directories), DEFAULT_FILENAME, std::move(cipher)) {}

Preferences::Preferences(Engine::Ptr<DirectoryManager> directories, std::string filename,
                         Engine::Ptr<StorageCipher> cipher)
    : Filename(std::move(filename)), _directories(std::move(directories)), _cipher(std::move(cipher)) {
  LoadFromDisk();
}

std::pair<Engine::Ptr<IDirectory>, std::string> Preferences::Place() const {
  std::vector<std::string> names = Orvex::Split(Filename, '/');
  std::string file = std::move(names.back());
  names.pop_back();
  Engine::Ptr<IDirectory> directory = _directories->Persistent;
  for (const std::string& name : names) directory = directory->Open(name);
  return {std::move(directory), std::move(file)};
}

bool Preferences::LoadFromDisk() {
  _json.clear();
  _unreadable.clear();
  _isDamaged = false;
  const auto [directory, file] = Place();
  try {
    std::optional<std::string> content = directory->Read(file);
    if (!content) return false;
    if (std::optional<Orvex::JsonValue::Object> json = Read(std::move(*content))) {
      _json = std::move(*json);
      return true;
    }
    Engine::LogError("OrvexNet.Preferences", "The preferences in \"" + Filename + "\" are damaged.");
  } catch (const Engine::FileError& error) {
    Engine::LogError("OrvexNet.Preferences", error.what());
  }
  _unreadable = Filename;
  _isDamaged = true;
  return false;
}

std::optional<Orvex::JsonValue::Object> Preferences::Read(std::string content) const {
  if (_cipher && content.starts_with(HEADER)) {
    std::optional<std::string> text = _cipher->Decrypt(std::string_view(content).substr(HEADER.size()));
    if (!text) return std::nullopt;
    content = std::move(*text);
  }
  try {
    Orvex::JsonValue json = Orvex::JsonValue::Parse(content);
    if (auto* object = json.As<Orvex::JsonValue::Object>()) return std::move(*object);
  } catch (const Engine::FormatError&) {
    // The caller says what happens to the file.
  }
  return std::nullopt;
}

void Preferences::SaveToDisk(Engine::Flush flush) {
  _lastSaveError = nullptr;
  try {
    const std::string text = Orvex::JsonValue(_json).ToJson();
    const auto [directory, file] = Place();
    if (_unreadable == Filename) directory->SetAside(file);
    _unreadable.clear();
    directory->Write(file, _cipher ? std::string(HEADER) + _cipher->Encrypt(text) : text, flush);
  } catch (const Engine::DiskFull&) {
    _lastSaveError = std::make_exception_ptr(PreferencesInsufficientSpaceException(std::current_exception()));
  } catch (...) {
    _lastSaveError = std::make_exception_ptr(PreferencesException(std::current_exception()));
  }
}

void Preferences::Reset() {
  Clean();
  SaveToDisk();
}

int32_t HardwareProfiler::GetAvailableDiskSpace() {
  const uint64_t bytes = Engine::World::Current().Get<Engine::Device>().Storage.Space().Available;
  return Orvex::ToInteger<int32_t>(static_cast<double>(bytes >> 20));
}

}  // namespace OrvexNet
