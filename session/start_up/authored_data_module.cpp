#include "session/start_up/authored_data_module.h"

#include "commands/framework/command_ids.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "core/diagnostics/performance_timer.h"
#include "data/manager/data_manager.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "events/execute_command_async.h"
#include "net/runtime/build_information.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/start_up/cold_start_module.h"
#include "session/start_up/online_option_cache.h"

namespace Zal {

namespace {

std::string GameVersion() { return OrvexNetWrapper::GetService<OrvexNet::BuildInformation>()->GameVersion; }

Engine::Folder CacheFolder() {
  return Engine::Folder(
      Engine::World::Current().Get<Engine::Directories>().TemporaryCache.PathOf("OnlineOptionCache"));
}

}  // namespace

auto AuthoredDataV2BootstrapModule::GetDependencies() const -> Modules {
  return {typeid(ColdStartBootstrapModule)};
}

void AuthoredDataV2BootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE4");
  _cache.emplace(CacheFolder());
  auto parameters = New<Parameters>();
  parameters->addParam(AuthoredData_Dispatcher::UNITS_KEY, FindKeptUnits());
  const auto answer =
      EventDelegate::OnExecuteCommandAsync<AuthoredData_Response>(CommandIds::AUTHORED_DATA, parameters);
  After(answer, [this](const Ptr<AuthoredData_Response>& response) { OnGetAuthoredData(*response); });
}

// Another build may read the data in another way: it begins anew.
std::vector<AuthoredDataUnitChecksum> AuthoredDataV2BootstrapModule::FindKeptUnits() {
  if (LoginManager::Instance().OnlineOptions().GetCachedGameVersion() != GameVersion()) _cache->ClearCache();
  std::vector<AuthoredDataUnitChecksum> kept;
  std::vector<std::string> useless;
  for (const auto& [name, unit] : _cache->AuthoredDataUnits()) {
    if (unit.Data && !unit.Checksum.empty() && unit.Name == name) {
      kept.push_back({unit.Name, unit.Checksum});
    } else {
      useless.push_back(name);
    }
  }
  for (const std::string& name : useless) _cache->Delete(name);
  return kept;
}

void AuthoredDataV2BootstrapModule::OnGetAuthoredData(const AuthoredData_Response& response) {
  std::vector<AuthoredDataUnit> units = response.AuthoredDataUnits;
  if (const auto invalid = Complete(units); !invalid.empty()) {
    LoginManager::Instance().OnlineOptions().ClearOnlineOptionsCache();  // the next start asks for everything
    return Failure(New<InvalidAuthoredData>(invalid));
  }
  // It may have changed since the login.
  OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->UpdateOnlineOptionsVersion(
      response.OnlineOptionVersion);
  // Not before all units are there: the version says that they are.
  LoginManager::Instance().OnlineOptions().SaveOnlineOptionsCache(response.OnlineOptionVersion,
                                                                  GameVersion());
  const auto configuration = OrvexNetWrapper::GetService<OrvexNet::Configuration>();
  CdnAssetDownloader::Instance().CdnUrl =
      response.CdnUrl.empty() ? configuration->GetString("CdnUrl") : response.CdnUrl;
  PerformanceTimer::PushTimer("Authored data", Logger);
  const auto end = [this] {
    PerformanceTimer::PopTimer(Logger);
    PerformanceTimer::FlushReport(Logger);
    Done();
  };
  DataManager::Instance().InitializeFromServer(DataManagerRequiredData(std::move(units)), end,
                                               DataLoad::Full);
}

std::vector<InvalidAuthoredDataUnit> AuthoredDataV2BootstrapModule::Complete(
    std::vector<AuthoredDataUnit>& units) {
  std::vector<InvalidAuthoredDataUnit> invalid;
  for (AuthoredDataUnit& unit : units) {
    if (!unit.Name.empty() && unit.Data) {
      _cache->Cache(unit);
      continue;
    }
    const AuthoredDataUnit* const kept = _cache->Find(unit.Name);
    if (kept) {
      unit.Data = kept->Data;
    } else {
      Logger.LogError("Could not retrieve cached data for " + unit.Name);
      invalid.push_back({unit.Name});
    }
  }
  return invalid;
}

}  // namespace Zal
