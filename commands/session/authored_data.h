// Fetches the authored data, in units. The client says which units it has, and the server sends the others
// whole. Tells the answer, or that there was none, as EventDelegate::AuthoredDatasV2ReceivedEvent.
#pragma once
#include <map>

#include "commands/framework/command_ids.h"
#include "commands/framework/network_command.h"
#include "core/params/parameter_key.h"
#include "data/manager/authored_units.h"

namespace Zal {

// A unit that the client has kept.
struct AuthoredDataUnitChecksum {
  void Describe(Fields& fields);
  std::string Name;
  std::string Checksum;
};

class AuthoredData_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  std::vector<AuthoredDataUnit> AuthoredDataUnits;
  int64_t OnlineOptionVersion = 0;
  std::string CdnUrl;
};

class AuthoredData_Request : public SfcRequestFor<AuthoredData_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<AuthoredDataUnitChecksum> AuthoredDataUnits;
  // Only these, when there are any.
  std::vector<std::string> RequestAuthoredDataUnitNames;
};

class AuthoredData_Dispatcher : public NetworkCommand<AuthoredData_Request> {
 public:
  // Of the two lists of the request.
  static constexpr Key<std::vector<AuthoredDataUnitChecksum>> UNITS_KEY = "adu";
  static constexpr Key<std::vector<std::string>> NAMES_KEY = "radu";

  explicit AuthoredData_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::AUTHORED_DATA) {}

 protected:
  void Fill(AuthoredData_Request& request) override;
  void CommandCallBack(const Ptr<AuthoredData_Response>& response) override;
};

// All of it at once, for tools: each record encoded as in a unit (data/framework/online_option_compression.h), in one text.
// EventDelegate::GetAuthoredData tells the answer.
class GetAuthoredData_Response : public SfcResponse {
 public:
  void Describe(Fields& fields) override;
  int64_t OnlineOptionVersion = 0;
  std::string CdnUrl;
  std::map<std::string, std::vector<std::string>> Records;  // by the names of their units
};

class GetAuthoredData_Request : public SfcRequestFor<GetAuthoredData_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OnlineOptionVersion = 0;
};

}  // namespace Zal
