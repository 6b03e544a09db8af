// Owns what is known of the player's age and consent on this installation, decides by the rules of his country whether he
// must be asked, and tells the backend what he agreed to. It outlives the game in a file. Main thread only.
#pragma once
#include <functional>
#include <map>

#include "engine/core/event.h"
#include "engine/files/folder.h"
#include "platform/consent/compliance_state.h"
#include "sdk/http/json_http_service.h"

namespace Kestova {

class ComplianceService {
 public:
  static constexpr const char* FILE = "compliance.json";
  struct Facts {
    Engine::Folder Folder;
    Kestova::Permissions Permissions;
    Kestova::AgeMap AgeMap;
    // Where the player is now; may turn out after the start.
    std::function<std::string()> CountryCode;
    Engine::Ptr<IHttpService> HttpService;
    // Of the compliance service, without a slash at its end.
    std::string ServiceUrl;
    std::string DeviceId;
    std::string AnalyticsGameName;
    // By which other names the device is known, under their types, such as "AndroidId".
    std::map<std::string, std::string> Identifiers = {};
  };
  explicit ComplianceService(Facts facts);

  const ComplianceState& State() const { return _state; }
  PermissionValue PlayerPermission(PermissionName name) const {
    return _facts.Permissions.Evaluate(name, _state);
  }

  // Whether the player must be asked for his age. Who has told it is classified anew: he grows older, and may have come to
  // another country.
  bool ShowAgeGate();
  // What that age would make him where he is.
  AgeClass ClassOf(int32_t age) const { return _facts.AgeMap.ForCountry(_facts.CountryCode()).ClassOf(age); }
  // An age below 1 changes nothing.
  void SetAge(int32_t age);
  // Earlier versions kept only what followed from the age. He told it when he got his class.
  void AddMissingAge(int32_t age);
  // As if the player had never told it. What is told next is that of whoever logs in.
  void ForgetAge();
  // Each player of a device has told his own: whoever comes back to his account needn't do so again. Who has told a younger one
  // since he came keeps it, whichever account he is at. 0: nobody plays, and somebody else may. isGrownUps: the server knows its
  // player as one. Answers whether another age holds now, or none.
  bool SetAccount(int64_t account, bool isGrownUps = false);
  // The server knows a grown-up at the present account: somebody younger who is then the first to be asked there leaves it hers.
  void LeaveToGrownUp();
  // Whether somebody plays there who is younger than the account's own player.
  bool IsAtOthersAccount() const;
  // Holds here at once. Fails when the backend doesn't hear of it.
  IFuture<> SetComplianceStatus(ComplianceOption option, ComplianceStatus status);
  // Asks the backend what he has chosen, on this device or elsewhere, and takes that over.
  IFuture<> RefreshComplianceStatus();

  // Once the player's age class is another one, but not by SetAccount and ForgetAge.
  Engine::Event<> OnAgeGateSelected;
  // With everything new that is known of him.
  Engine::Event<> Changed;

 private:
  void Retrieve();
  void Store();
  void FollowCountry();
  void FollowAge();
  AgeClass ClassNow(const ToldAge& told) const;
  bool IsYounger(const ToldAge& one, const ToldAge& other) const;
  ToldAge Present() const { return {_state.Account, _state.AgeClass, _state.Age, _state.AgeTold}; }
  void TakeAge(const ToldAge& told);
  // Whether somebody else may be the present account's own player, whose age is known.
  bool HasOwner() const;
  // Which age counts at the present account; none when nobody has told any there.
  std::optional<ToldAge> FindAgeThere();
  void KeepForGrownUp();
  void Apply(AgeClass ageClass, const std::string& country);
  IFuture<> Send(HttpRequestBuilder (*method)(std::string), ComplianceStatuses told);
  void TakeOver(const HttpResponse& response);

  const Facts _facts;
  ComplianceState _state;
  // Answers may come when the service has ended.
  const std::shared_ptr<bool> _life = std::make_shared<bool>();
};

}  // namespace Kestova
