#include "map/commands/challenges.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "events/challenge_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = GeoInputCommandParameters;

namespace {

template <class Request>
void FillPayment(Request& request, const Parameters& arguments) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.EventTrackingId = arguments.getParam<std::string>(Keys::EVENT_TRACKING_ID);
}

void TakeOver(const Ptr<BuyChallenge_Response>& response, const char* whatWasPaid) {
  if (!HasSucceeded(response)) return;
  if (!response->NewResourcesValues.empty()) {
    FirebaseAnalyticsManager::TrackHardCashSpent(response->NewResourcesValues, whatWasPaid);
    ResourceManager::Instance().SetCurrencies(response->NewResourcesValues);
    EventDelegate::OnResourceTransformationDone();
  }
  if (const auto& progression = response->UpdatedProgression)
    PlayerSave::Instance().PVEChallengeProgressions[progression->TrackingEventId] = progression;
}

}  // namespace

BuyEnterChallenge_Dispatcher::BuyEnterChallenge_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::BUY_ENTER, {.WaitsForAnswer = true}) {}

void BuyEnterChallenge_Dispatcher::Fill(BuyEnterChallenge_Request& request) {
  FillPayment(request, Arguments());
}

void BuyEnterChallenge_Dispatcher::CommandCallBack(const Ptr<BuyEnterChallenge_Response>& response) {
  TakeOver(response, "enter_pvechallenge");
  EventDelegate::FireChallengeEntryBought(response);
}

BuyContinueChallenge_Dispatcher::BuyContinueChallenge_Dispatcher(const CommandServices& services)
    : NetworkCommand(services, CommandIds::BUY_CONTINUE) {}

void BuyContinueChallenge_Dispatcher::Fill(BuyContinueChallenge_Request& request) {
  FillPayment(request, Arguments());
}

void BuyContinueChallenge_Dispatcher::CommandCallBack(const Ptr<BuyContinueChallenge_Response>& response) {
  TakeOver(response, "retry_pvechallenge");
  EventDelegate::FireContinueBought(response);
}

}  // namespace Zal
