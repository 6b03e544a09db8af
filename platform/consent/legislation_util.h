// What the player may do by his age and his consent. Records and folders below this one ask RunningGame::IsChild, which is
// answered from here.
//
//   if (LegislationUtil::AgeGate::CanUserSee(PermissionName::Chat) != PermissionValue::Restricted) ShowChat();
//
// Before the kit has begun, everybody may do everything. Main thread only.
#pragma once
#include <functional>
#include <string>

#include "data/framework/running_game.h"
#include "platform/consent/compliance_state.h"

namespace OrvexNet {
class Legislation;
}

namespace Zal {

using Kestova::PermissionName;
using Kestova::PermissionValue;

class LegislationUtil {
 public:
  // Whether what is known of the player may be sold. Grown-ups agree, once it is known that they haven't said otherwise.
  static bool CCPAStatusSellInfo();
  static void SetCCPAStatusSellInfo(bool isAllowed);

  // --- In Europe, the platform's analytics need the player's consent (consent_management.cpp)
  // Under which the device keeps his answer.
  static constexpr const char* ANALYTICS_CONSENT = "tamrik2_analytics_consent";
  // With each login.
  static void InitializeCMP();
  static bool IsInCountryForCMP();
  // Whether there is anything to decide for him.
  static bool CanConsent();
  // Whether he has yet to be asked.
  static bool ShouldCollectConsent();
  // Asks him, unless he needn't be asked or has been already.
  static void TryShowConsentPopup();
  // The player wants to decide anew.
  static void ShowConsentPopup();
  // He has said no to something that goes further.
  static void DenyAllConsent();
  // For developers: he is asked the next time, wherever he is.
  static void EnableCollectConsent();

  class AgeGate {
   public:
    // When the common service is there.
    static void InitComplianceSDK();

    static bool IsChild() { return HasClass(Kestova::AgeClass::Child); }
    static bool IsAdult() { return HasClass(Kestova::AgeClass::Adult); }
    static PermissionValue CanUserSee(PermissionName name);
    // Whether a teen wants to chat: 1 for yes, -1 for no, 0 before he is asked.
    static int32_t TeenChatState();
    static void SetTeenChatState(int32_t state);

    // Whether the player must be asked for his age. Whoever told it once isn't asked again, wherever he goes and however old
    // he gets: what he may do follows both.
    static bool ShowAgeGate();
    // What he told; 0 before.
    static int32_t AgeFromAgeGate();
    static void SetAgeFromAgeGate(int32_t age);
    // What he is about to tell would close much to him.
    static bool WouldBeChild(int32_t age);
    // Asks him where no gate of the login has done so, for the law of his country, and calls back once.
    static void PostLoginAgeGateCheck(std::function<void()> whenDone);
    // Forgets the player's age, as with his account, or only what follows from it, which is then worked out anew.
    enum class Forgotten { Age, OnlyItsClass };
    static void ResetAgeGate(Forgotten what);
    // The age is that of an account: others play on the device, too. Each login says whose it is. 0: he makes room for somebody
    // else, who tells his own.
    static void SetAccount(int64_t account);
    // Whether somebody plays there who is younger than the account's own player.
    static bool IsAtOthersAccount();
    // Tells a law on which side of its limit the player is.
    static void Settle(OrvexNet::Legislation& law);

   private:
    static bool HasClass(Kestova::AgeClass ageClass);
    static void OnAgeGateSelected();
    static void TellLaws();
  };
};

}  // namespace Zal
