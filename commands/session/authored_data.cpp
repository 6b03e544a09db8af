/*
 * Exchanges the authored data with the server in two ways. AuthoredData_Dispatcher puts the kept
 * checksums and the wanted names from its arguments into the request and passes the response on as
 * an event. GetAuthoredData_Request asks for everything at once, and its response is keyed by the
 * unit names that the game's own tables and configurations declare.
 */
#include "commands/session/authored_data.h"

#include "commands/framework/command_ids.h"
#include "data/manager/authored_data.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const SfcCommand<AuthoredData_Request> AUTHORED_DATA(CommandIds::AUTHORED_DATA);
const SfcCommand<GetAuthoredData_Request> ALL_DATA("j.cgade");  // nobody in the game sends it by its id

// Built once, on first use. The names are stored as strings of their own, so they outlive the
// temporary AuthoredData; tables come before configurations, and empty keys are dropped.
const std::vector<std::string>& UnitNames() {
  static const std::vector<std::string> names = [] {
    const AuthoredData data;
    std::vector<std::string> found;
    for (const AuthoredTable* table : data.Tables()) found.push_back(table->About.UnitKey);
    for (const AuthoredSingle* single : data.Configurations()) found.push_back(single->About.UnitKey);
    std::erase(found, "");
    return found;
  }();
  return names;
}

}  // namespace

void AuthoredDataUnitChecksum::Describe(Fields& fields) {
  fields("name", Name);
  fields("chk", Checksum);
}

void AuthoredData_Response::Describe(Fields& fields) {
  fields("ad", AuthoredDataUnits, Optional{});
  fields("ver", OnlineOptionVersion, Optional{});
  fields("cdn", CdnUrl, Optional{});
  SfcResponse::Describe(fields);
}

void AuthoredData_Request::Describe(Fields& fields) {
  fields("adu", AuthoredDataUnits, Optional{});
  fields("radu", RequestAuthoredDataUnitNames, Optional{});
  SfcRequestFor::Describe(fields);
}

// The unit cmlcfg travels under the key clmcfg but is kept in Records under cmlcfg. Records[unit]
// inserts missing names, so after this has run an empty list, not an absent entry, stands for a
// unit that brought nothing.
void GetAuthoredData_Response::Describe(Fields& fields) {
  fields("ver", OnlineOptionVersion, Optional{});
  fields("cdn", CdnUrl, Optional{});
  // Here, one has another name, and there are two more, which the game itself has in its package.
  for (const std::string& unit : UnitNames())
    fields(unit == "cmlcfg" ? "clmcfg" : unit.c_str(), Records[unit], Optional{});
  for (const char* const packaged : {"gac", "prdedb"}) fields(packaged, Records[packaged], Optional{});
  SfcResponse::Describe(fields);
}

void GetAuthoredData_Request::Describe(Fields& fields) {
  fields("ver", OnlineOptionVersion);
  SfcRequestFor::Describe(fields);
}

void AuthoredData_Dispatcher::Fill(AuthoredData_Request& request) {
  request.AuthoredDataUnits = Arguments().getParam(UNITS_KEY);
  request.RequestAuthoredDataUnitNames = Arguments().getParam(NAMES_KEY);
  // It may take as long as it takes.
  request.TimeOut = std::nullopt;
}

void AuthoredData_Dispatcher::CommandCallBack(const Ptr<AuthoredData_Response>& response) {
  EventDelegate::FireAuthoredDatasV2ReceivedEvent(response);
}

}  // namespace Zal
