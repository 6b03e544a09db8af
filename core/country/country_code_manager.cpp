#include "core/country/country_code_manager.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/localization_data.h"
#include "events/session_events.h"
#include "net/runtime/framework.h"
#include "net/webservices/status.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.CountryCodeManager");
}

void CountryCodeManager::OnCreated() {
  _listeners.Add(EventDelegate::GameServerConnected, this, &CountryCodeManager::LoadCountryCode);
}

void CountryCodeManager::LoadCountryCode() {
  if (!OrvexNet::Initializer::CurrentFramework()) return Logger.LogError("Can't retrieve StatusInfo");
  const auto status = OrvexNet::Provider::Resolve<OrvexNet::StatusInfo>();
  if (!status->Info()) return Logger.LogError("CountryCode.LoadCountryCode() statusInfo.Info is null !!!");
  if (status->Info()->Country.empty()) return Logger.LogError("Cannot retrieve CountryCode");
  _countryCode = Orvex::ToUpper(status->Info()->Country);
  Logger.LogInfo("Country Code is: " + _countryCode);
}

bool CountryCodeManager::CheckCountryCode(const std::string& whiteList) const {
  return whiteList.empty() || CheckCountryCode(Orvex::Split(whiteList, ','));
}

bool CountryCodeManager::CheckCountryCode(const std::vector<std::string>& countries) const {
  if (countries.empty() || !HasCountryCode()) return true;
  for (const std::string& country : countries) {
    if (Orvex::ToUpper(Orvex::Trim(country)) == _countryCode) return true;
  }
  return false;
}

std::string CountryCodeManager::GetCountryCodeAtIndex(int32_t index) {
  const auto table = GetConfiguration<Zal::CountryCode>();
  return table && index >= 0 && size_t(index) < table->Countries.size() ? table->Countries[index].Iso31661
                                                                        : "";
}

std::string CountryCodeManager::GetCountryNameWithCode(const std::string& iso31661Code) {
  if (const auto table = GetConfiguration<Zal::CountryCode>()) {
    for (const CountryEntry& entry : table->Countries) {
      if (entry.Iso31661 == iso31661Code) return Localize(entry.LocId);
    }
  }
  return "";
}

}  // namespace Zal
