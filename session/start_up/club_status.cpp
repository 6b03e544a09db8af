#include "session/start_up/club_status.h"

#include "engine/fields/fields.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"

namespace Zal {

void GetVipStatusResponse::Describe(Engine::Fields& fields) { fields("isVip", IsVip); }

Engine::Task<> UpdatePellithClubStatus() {
  const auto request = Engine::New<GetVipStatus>();
  co_await request->Send();
  if (!request->HasPayloadData()) co_return;
  const bool isMember = request->Response()->IsVip;
  PlayerSave::Instance().IsPellithClub = isMember;
  EventDelegate::FirePellithClubStatusChecked(isMember);
}

}  // namespace Zal
