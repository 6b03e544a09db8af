// Caring for a creature in a sanctuary: it takes an item, and brings DNA of the creature's species and points for the
// sanctuary. Whoever asks for it goes through TakeCareCreatureHelper.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/player_status.h"
#include "commands/sanctuaries/care_messages.h"

namespace Zal {

struct TakeCareCreatureHelper {
  static constexpr const char* CARE_PARAMETER_LAT = "Latitude";                   // std::string
  static constexpr const char* CARE_PARAMETER_LNG = "Longitude";                  // std::string
  static constexpr const char* CARE_PARAMETER_POINT_ID = "PointId";               // std::string
  static constexpr const char* CARE_PARAMETER_OWNER_ID = "OwnerAccountId";        // int64_t
  static constexpr const char* CARE_PARAMETER_CREATURE_ID = "CreatureGuid";       // std::string
  static constexpr const char* CARE_PARAMETER_RESOURCE_ID = "CaringResourceId";   // int32_t
  static constexpr const char* CARE_PARAMETER_AMOUNT = "Amount";                  // int64_t
  static constexpr const char* CARE_PARAMETER_IS_LOCAL_ACCESS = "ISLocalAccess";  // bool; may be missing

  // Nothing is sent when something is missing.
  static void GiveCareToCreature(const Ptr<Parameters>& parameters);
  static bool ValidateCaringParameters(const Ptr<Parameters>& parameters);
  static bool HasEnoughCaringResourcePoints(int32_t caringResourceType);
  static int64_t GetCaringResourcePoints(int32_t caringResourceType);
};

// Ends with EventDelegate::SanctuaryCareSucceededEvent or SanctuaryCareFailedEvent.
class TakeCareCreature_Dispatcher : public NetworkCommand<TakeCareCreature_Request> {
 public:
  explicit TakeCareCreature_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SANCTUARY_TAKE_CARE_CREATURE) {}

 protected:
  void Fill(TakeCareCreature_Request& request) override;
  void CommandCallBack(const Ptr<TakeCareCreature_Response>& response) override;
};

// The player has it before EventDelegate::SanctuaryReceivedCareRewardEvent tells of it.
class TakeCareCreatureResult_Dispatcher : public PushedCommand<TakeCareCreatureResult_Response> {
 public:
  explicit TakeCareCreatureResult_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::SANCTUARY_TAKE_CARE_CREATURE_RESULT) {}

 protected:
  void CommandCallBack(const Ptr<TakeCareCreatureResult_Response>& event) override;
};

}  // namespace Zal
