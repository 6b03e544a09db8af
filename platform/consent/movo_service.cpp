#include "platform/consent/movo_service.h"

#include "base/support/guid.h"
#include "base/values/text.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "sdk/common/scoped_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.MovoSdk.MovoService");
  return log;
}

std::string NewMovo() { return Orvex::ToUpper(Orvex::Guid::NewGuid().ToText()); }

}  // namespace

MovoService::MovoService(Engine::Folder folder, const Engine::Preferences& preferences)
    : _folder(std::move(folder)), _preferences(preferences) {}

MovoService& MovoService::Service() {
  ScopedService::InitService<MovoService>([](ICommonService& common) {
    return std::make_shared<MovoService>(Engine::Folder(common.ApplicationDataPath.PathOf("Kestova.MovoSdk")),
                                         Engine::World::Current().Get<Engine::Preferences>());
  });
  return ScopedService::GetService<MovoService>();
}

const std::string& MovoService::GetIdentifier() {
  if (!_movo.empty()) return _movo;
  try {
    _movo = _folder.ReadIfThere(FILE).value_or("");
    if (!_movo.empty()) return _movo;
  } catch (const Engine::FileError&) {
    Log().Warn("The identifier of this installation can't be read.", std::current_exception());
  }
  const std::string older = _preferences.GetText("zubro.movo");
  return Keep(older.empty() ? NewMovo() : older);
}

const std::string& MovoService::GenerateNewMovoForTestingOnly() { return Keep(NewMovo()); }

const std::string& MovoService::Keep(std::string movo) {
  _movo = std::move(movo);
  try {
    _folder.Write(FILE, _movo);
  } catch (const Engine::FileError&) {
    Log().Warn("The identifier of this installation can't be kept.", std::current_exception());
  }
  return _movo;
}

}  // namespace Kestova
