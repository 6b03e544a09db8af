#include "features/isles/popup_isle_difficulty.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/pointer_trigger.h"
#include "events/campaign_events.h"
#include "events/start_up_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_tickets.h"
#include "features/live_events/live_events.h"
#include "features/node_map/node_map_land.h"
#include "features/unlocks/unlock_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

int32_t LevelFor(bool isHard) {
  const auto data = UnlockManager::Instance().DataOf(isHard ? Unlockable::HardIsleOfTrials
                                                            : Unlockable::NormalIsleOfTrials);
  return data ? data->RequiredLevel : 0;
}

Ptr<IsleData> DataOf(const IsleOfTrialsEvent& event, bool isHard) {
  for (const auto& link : event.IslesData) {
    const auto isle = link.GetNoWarning();
    if (isle && isle->IsHardMode == isHard) return isle;
  }
  return nullptr;
}

// Its name, and below it what the player has there, or what he needs to go there.
std::string Describe(const IsleOfTrialsEvent& event, bool isHard) {
  const Isle isle = Isle::Find(isHard);
  std::string about = Localize("IDS_ISLE_FROM_LEVEL", {LevelFor(isHard)});
  if (isle.IsThere()) {
    const auto& nodes = isle.Progress().NodeProgressionList;
    const auto passed = std::ranges::count(nodes, NodeStatus::Complete, &IOTNodeProgression::Status);
    about = "<sprite=ticket> " + IsleTickets::Describe(isle) + "   <sprite=mission> " +
            Localize("IDS_RATIO", {passed, nodes.size()});
  }
  const auto data = DataOf(event, isHard);
  return (data ? Localize(data->LocTitle) : "") + "\n<size=34>" + about + "</size>";
}

}  // namespace

void PopupIsleDifficulty::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_timerText", _timerText);
  fields("_easyPicture", _easyPicture);
  fields("_hardPicture", _hardPicture);
  fields("_easyButton", _easyButton);
  fields("_hardButton", _hardButton);
  fields("_closeButton", _closeButton);
}

void PopupIsleDifficulty::ArrangeTemplate() {
  for (Engine::Image* const picture : {&*_easyPicture, &*_hardPicture}) {
    picture->Owner().Add<Engine::LayoutElement>().Prefer({390, 306});
  }
}

void PopupIsleDifficulty::OnEnabled() {
  Popup::OnEnabled();
  ShowPicture(*_easyPicture, false);
  ShowPicture(*_hardPicture, true);
  CloseOnClick(_closeButton);
  _listeners.Add(_easyButton->Clicked, [this] { Go(false); });
  _listeners.Add(_hardButton->Clicked, [this] { Go(true); });
  _listeners.Add(EventDelegate::IOTSaveRetrieved, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::DawnOfANewDay, [this](bool isNewDay) {
    if (!isNewDay) return;
    Refresh();
    IsleTickets::TellOfFreeOnes();
  });
  Refresh();
}

// Over this popup, and not below it.
void PopupIsleDifficulty::OnFirstFrame() { IsleTickets::TellOfFreeOnes(); }

// It leads there as well.
void PopupIsleDifficulty::ShowPicture(Engine::Image& picture, bool isHard) {
  const auto event = LiveEvents<IsleOfTrialsEvent>::Current();
  const auto isle = event ? DataOf(*event, isHard) : nullptr;
  if (isle) picture.Sprite = NodeMapLand::PictureOf(isle->SceneName);
  _listeners.Add(picture.Sibling<Engine::PointerTrigger>().On(Engine::PointerEventKind::Click),
                 [this, isHard](const auto&) { Go(isHard); });
}

void PopupIsleDifficulty::Refresh() {
  const auto event = LiveEvents<IsleOfTrialsEvent>::Current();
  if (!event) return ClosePopup();
  _title->SetText(Localize(event->EventNameLocId.empty() ? "IDS_UNLOCK_ISLES" : event->EventNameLocId));
  _timerText->SetPreTextLocId("IDS_EVENT_ENDS_IN");
  _timerText->CountDownTo(event);
  SetLabel(*_easyButton, Zal::Describe(*event, false));
  SetLabel(*_hardButton, Zal::Describe(*event, true));
}

void PopupIsleDifficulty::Go(bool isHard) {
  if (!Isle::Find(isHard).IsThere())
    return ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_ISLE_FROM_LEVEL", {LevelFor(isHard)}));
  IsleOfTrialManager::Instance().IsHardMode = isHard;
  ClosePopup();
  IsleOfTrialManager::Instance().Enter();
}

}  // namespace Zal
