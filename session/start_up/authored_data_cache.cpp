#include "session/start_up/authored_data_cache.h"

#include <algorithm>

#include "base/support/hash_helper.h"
#include "core/logging/log_wrapper.h"
#include "engine/files/file.h"
#include "net/protocol/codec.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

namespace {

std::string DigestOf(std::string_view content) {
  return Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Sha256, content));
}
const size_t DIGEST_SIZE = DigestOf("").size();

// A file begins with the digest of the rest: data in which only a byte has changed can often be read all the same.
std::string Encode(const AuthoredDataUnit& unit) {
  std::vector<uint8_t> bytes;
  OrvexNet::SfcWriter(bytes).WriteValue(OrvexNet::SfcSerializer::ToMap(unit));
  const std::string content(bytes.begin(), bytes.end());
  return DigestOf(content) + content;
}

AuthoredDataUnit Decode(std::string_view file) {
  const std::string_view content = file.substr(std::min(DIGEST_SIZE, file.size()));
  if (!file.starts_with(DigestOf(content)))
    throw Engine::FormatError("A kept unit of the game data is damaged.");
  const std::span bytes(reinterpret_cast<const uint8_t*>(content.data()), content.size());
  AuthoredDataUnit unit;
  OrvexNet::SfcSerializer::InitializeObject(unit, *OrvexNet::SfcReader(bytes).ReadValue().ToMap());
  return unit;
}

template <class Work>
void LogFailures(Work work) {
  try {
    work();
  } catch (const Engine::Error&) {
    LogWrapper::LogException();
  }
}

}  // namespace

GameServerCache::GameServerCache(Engine::Folder folder) : _directory(std::move(folder)) {
  LogFailures([this] {
    for (const std::string& name : _directory.List()) {
      LogFailures([&] { _authoredDataUnits[name] = Decode(_directory.Read(name)); });
    }
  });
}

const AuthoredDataUnit* GameServerCache::Find(const std::string& name) const {
  const auto place = _authoredDataUnits.find(name);
  return place == _authoredDataUnits.end() ? nullptr : &place->second;
}

void GameServerCache::Cache(const AuthoredDataUnit& unit) {
  LogFailures([&] {
    Engine::WriteFileAtomically(_directory.PathOf(unit.Name), Encode(unit), Engine::Flush::Later);
    _authoredDataUnits[unit.Name] = unit;
  });
}

void GameServerCache::Delete(const std::string& name) {
  _authoredDataUnits.erase(name);
  LogFailures([&] { _directory.Delete(name); });
}

void GameServerCache::ClearCache() {
  _authoredDataUnits.clear();
  LogFailures([this] { _directory.Delete(""); });
}

}  // namespace Zal
