// Incubators, won in battles and opened after a while.
#pragma once
#include "commands/forward.h"
#include "events/event.h"
#include "features/forward.h"

namespace Zal::EventDelegate {

// --- An incubator is tapped, started, bought open or ready
using ClickedBattleIncubatorHandler = Handler<int32_t>;
// The place alone is passed, without the incubator's id. A listener that goes on to send a request
// has to look up which incubator lies there, since the requests below want both.
inline constinit Event<ClickedBattleIncubatorHandler> ClickedBattleIncubator;
inline void OnClickedBattleIncubator(int32_t index) { ClickedBattleIncubator.Raise(index); }

using ClickAccelerateBattleIncubatorHandler = Handler<int32_t>;
// A tap on the incubator and a tap to accelerate it are two events with equal arguments, and
// neither function raises the other's.
inline constinit Event<ClickAccelerateBattleIncubatorHandler> ClickAccelerateBattleIncubatorEvent;
inline void FireClickAccelerateBattleIncubatorEvent(int32_t index) {
  ClickAccelerateBattleIncubatorEvent.Raise(index);
}

using RequestIncubatorUnlockHandler = Handler<int32_t, int64_t /*incubatorId*/>;
inline constinit Event<RequestIncubatorUnlockHandler> RequestIncubatorUnlock;
// The index has 32 bits and the id 64, yet swapped arguments still convert. An id of 4294967298,
// which is 2^32 + 2, would arrive as index 2 and look like a real place.
inline void OnRequestIncubatorUnlock(int32_t index, int64_t incubatorId) {
  RequestIncubatorUnlock.Raise(index, incubatorId);
}

// Its time is over.
using RequestIncubatorOpenReadyHandler = Handler<int32_t, int64_t /*incubatorId*/>;
// The arguments are those of RequestIncubatorUnlock, so the event itself is all that tells the two
// wishes apart. Subscribing a handler to the wrong one compiles.
inline constinit Event<RequestIncubatorOpenReadyHandler> RequestIncubatorOpenReady;
inline void OnRequestIncubatorOpenReady(int32_t index, int64_t incubatorId) {
  RequestIncubatorOpenReady.Raise(index, incubatorId);
}

// With the event whose discount the player was shown, or none.
using RequestIncubatorOpenHandler =
    Handler<int32_t, int64_t /*incubatorId*/, const Ptr<PvPIncubatorCostReductionEvent>&>;
// The reduction travels with the request, so the handler sees the one that the player saw, even if
// PvpIncubatorCostReductionChanged has announced another since. It may be null, so test it before
// reading a discount from it.
inline constinit Event<RequestIncubatorOpenHandler> RequestIncubatorOpen;
inline void OnRequestIncubatorOpen(int32_t index, int64_t incubatorId,
                                   const Ptr<PvPIncubatorCostReductionEvent>& reduction) {
  RequestIncubatorOpen.Raise(index, incubatorId, reduction);
}

using PvpIncubatorCostReductionHandler = Handler<const Ptr<PvPIncubatorCostReductionEvent>&>;
inline constinit Event<PvpIncubatorCostReductionHandler> PvpIncubatorCostReductionChanged;
inline void FirePvpIncubatorCostReductionChanged(const Ptr<PvPIncubatorCostReductionEvent>& reduction) {
  PvpIncubatorCostReductionChanged.Raise(reduction);
}

// --- What the server answers
// What lies in one of the places now; none for a free one.
using BattleIncubatorDataHandler = Handler<int32_t, const Ptr<BattleIncubator>&>;
// One call speaks of one place, so a whole list takes a call for each index. A null incubator is
// news and not a failure: the listener clears what it showed at that index.
inline constinit Event<BattleIncubatorDataHandler> BattleIncubatorData;
inline void OnBattleIncubatorData(int32_t index, const Ptr<BattleIncubator>& incubator) {
  BattleIncubatorData.Raise(index, incubator);
}

using IncubatorsUpdatedHandler = Handler<>;
// Neither this event nor BattleIncubatorListRetrieved brings the incubators along. A listener
// reads them from wherever they are kept, so they have to be stored before the event is raised.
inline constinit Event<IncubatorsUpdatedHandler> IncubatorsUpdatedEvent;
inline void FireIncubatorsUpdatedEvent() { IncubatorsUpdatedEvent.Raise(); }

using BattleIncubatorListRetrievedHandler = Handler<>;
inline constinit Event<BattleIncubatorListRetrievedHandler> BattleIncubatorListRetrieved;
inline void FireBattleIncubatorListRetrieved() { BattleIncubatorListRetrieved.Raise(); }

using UnlockBattleIncubatorHandler = Handler<const Ptr<BattleIncubator>&>;
// The answers to unlocking, reading and opening carry the incubator without its index. A listener
// that draws the places has to find the right one from the incubator itself.
inline constinit Event<UnlockBattleIncubatorHandler> UnlockBattleIncubator;
inline void OnUnlockBattleIncubator(const Ptr<BattleIncubator>& incubator) {
  UnlockBattleIncubator.Raise(incubator);
}

using ReadBattleIncubatorHandler = Handler<const Ptr<BattleIncubator>&>;
inline constinit Event<ReadBattleIncubatorHandler> ReadBattleIncubator;
inline void OnReadBattleIncubator(const Ptr<BattleIncubator>& incubator) {
  ReadBattleIncubator.Raise(incubator);
}

using OpenBattleIncubatorHandler = Handler<const Ptr<BattleIncubator>&>;
// Easily confused with RequestIncubatorOpen: that one carries the player's wish, this one the
// incubator after the answer. A reward shown on the request would come too early.
inline constinit Event<OpenBattleIncubatorHandler> OpenBattleIncubator;
inline void OnOpenBattleIncubator(const Ptr<BattleIncubator>& incubator) {
  OpenBattleIncubator.Raise(incubator);
}

// --- The daily incubator, and the points that fly to it
using DailyBattleIncubatorListRetrievedHandler = Handler<const std::vector<Ptr<DailyBattleIncubator>>&>;
// The vector is the caller's. A handler that needs the incubators later copies it or the Ptrs in
// it, because a kept reference dangles once the caller's vector is gone.
inline constinit Event<DailyBattleIncubatorListRetrievedHandler> DailyBattleIncubatorListRetrieved;
inline void FireDailyBattleIncubatorListRetrieved(
    const std::vector<Ptr<DailyBattleIncubator>>& dailyIncubators) {
  DailyBattleIncubatorListRetrieved.Raise(dailyIncubators);
}

using ReadDailyBattleIncubatorHandler = Handler<const std::vector<Ptr<DailyBattleIncubator>>&>;
inline constinit Event<ReadDailyBattleIncubatorHandler> ReadDailyBattleIncubator;
inline void FireReadDailyBattleIncubator(const std::vector<Ptr<DailyBattleIncubator>>& dailyIncubators) {
  ReadDailyBattleIncubator.Raise(dailyIncubators);
}

using SetDailyBattleIncubatorHandler = Handler<const std::vector<Ptr<DailyBattleIncubator>>&>;
inline constinit Event<SetDailyBattleIncubatorHandler> SetDailyBattleIncubator;
// In spite of its name, this raises SetDailyBattleIncubator and not ReadDailyBattleIncubator. Both
// take the same list, so the compiler doesn't help whoever subscribes to the wrong one.
inline void SetReadDailyBattleIncubator(const std::vector<Ptr<DailyBattleIncubator>>& dailyIncubators) {
  SetDailyBattleIncubator.Raise(dailyIncubators);
}

using OpenDailyBattleIncubatorHandler = Handler<const std::vector<Ptr<DailyBattleIncubator>>&>;
// OpenBattleIncubator passes a single incubator, but this passes a list, so a handler must cope
// with an empty one and with several entries instead of taking the first unseen.
inline constinit Event<OpenDailyBattleIncubatorHandler> OpenDailyBattleIncubator;
inline void FireOpenDailyBattleIncubator(const std::vector<Ptr<DailyBattleIncubator>>& dailyIncubators) {
  OpenDailyBattleIncubator.Raise(dailyIncubators);
}

using DailyBattleIncubatorPrePointFlyingHandler = Handler<>;
// The three moments of the flight carry no data, and nothing here ties them together. A listener
// that prepares something at the first and clears it at the last depends on the raiser sending
// both.
inline constinit Event<DailyBattleIncubatorPrePointFlyingHandler> DailyBattleIncubatorPrePointFlying;
inline void FireDailyBattleIncubatorPrePointFlying() { DailyBattleIncubatorPrePointFlying.Raise(); }

using DailyBattleIncubatorPointFlyingHandler = Handler<>;
inline constinit Event<DailyBattleIncubatorPointFlyingHandler> DailyBattleIncubatorPointFlying;
inline void FireDailyBattleIncubatorPointFlying() { DailyBattleIncubatorPointFlying.Raise(); }

using DailyBattleIncubatorPointDoneHandler = Handler<>;
inline constinit Event<DailyBattleIncubatorPointDoneHandler> DailyBattleIncubatorPointDone;
inline void FireDailyBattleIncubatorPointDone() { DailyBattleIncubatorPointDone.Raise(); }

// --- A look into an incubator that the player doesn't have yet
using OnIncubatorInspectedHandler =
    Handler<const std::string&, const std::string&, const std::string&, const std::string&>;
inline constinit Event<OnIncubatorInspectedHandler> OnIncubatorInspected;
// Four strings in a row can be swapped unnoticed. The context is third here but second in
// FireOnIncubatorRewardPreviewEvent, which has no productId, so the arguments of one call can't
// simply be carried over to the other.
inline void FireOnIncubatorInspectedEvent(const std::string& rewardName, const std::string& productId,
                                          const std::string& context, const std::string& subcontext) {
  OnIncubatorInspected.Raise(rewardName, productId, context, subcontext);
}

using OnIncubatorRewardPreviewHandler = Handler<const std::string&, const std::string&, const std::string&>;
inline constinit Event<OnIncubatorRewardPreviewHandler> OnIncubatorRewardPreview;
inline void FireOnIncubatorRewardPreviewEvent(const std::string& rewardName, const std::string& context,
                                              const std::string& subcontext) {
  OnIncubatorRewardPreview.Raise(rewardName, context, subcontext);
}

}  // namespace Zal::EventDelegate
