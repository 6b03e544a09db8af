#include "platform/accounts/outside_sign_in.h"

#include "engine/core/log.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "platform/accounts/third_party_error.h"
#include "sdk/data/version.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/outside_accounts.h"

namespace Zal {

namespace {

using Reason = ThirdPartyAuthenticationErrorReason;

struct AppleConfiguration {
  static constexpr const char* SECTION = "SignInWithApple";
  void Describe(Engine::Fields& fields) { fields("RequiredGameVersion", RequiredGameVersion); }
  std::string RequiredGameVersion;  // empty: any
};

// Of the game that signed the player in.
std::string VersionKey(std::string_view service) { return std::string(service) + "SignInGameVersion"; }

std::string GameVersion() { return OrvexNetWrapper::GetService<OrvexNet::BuildInformation>()->GameVersion; }

bool IsAtLeast(const std::string& version, const std::string& required) {
  using Kestova::Version;
  try {
    return Kestova::VersionRange(">=" + required)
        .IsSatisfied(Version::Parse(version, Version::Grammar::Lenient));
  } catch (const Engine::ArgumentError&) {
    return false;
  }
}

class Authentication : public OrvexNet::SteppedTask {
 public:
  explicit Authentication(std::string service) : _service(std::move(service)) {}

 private:
  Engine::Routine RunImpl() override {
    OutsideAccounts& accounts = Engine::World::Current().Get<OutsideAccounts>();
    if (accounts.UserOf(_service)) co_return;
    bool isSignedIn = false;
    try {
      isSignedIn = co_await accounts.SignIn(_service);
    } catch (const Engine::Cancelled&) {
      throw;
    } catch (const Engine::Error&) {
      throw ThirdPartyAuthenticationException::Caught(_service, Reason::Authentication);
    }
    if (!isSignedIn) {
      Engine::LogInfo("Accounts", ThirdPartyAuthenticationError(Reason::Canceled, _service).ToText());
      co_return Cancel();
    }
    auto& preferences = Engine::World::Current().Get<Engine::Preferences>();
    preferences.SetText(VersionKey(_service), GameVersion());
    preferences.Flush();
  }
  const std::string _service;
};

}  // namespace

Engine::Ptr<OrvexNet::SteppedTask> SignInAt(std::string service) {
  return Engine::New<Authentication>(std::move(service));
}

void SignOutOfOldApple() {
  const std::string required = OrvexNetWrapper::GetService<OrvexNet::Configuration>()
                                   ->GetObjectOrDefault<AppleConfiguration>()
                                   .RequiredGameVersion;
  OutsideAccounts& accounts = Engine::World::Current().Get<OutsideAccounts>();
  if (required.empty() || !accounts.UserOf("Apple") || !IsAtLeast(GameVersion(), required)) return;
  const auto& preferences = Engine::World::Current().Get<Engine::Preferences>();
  if (!IsAtLeast(preferences.GetText(VersionKey("Apple")), required)) accounts.SignOut("Apple");
}

}  // namespace Zal
