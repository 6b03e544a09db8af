#include "features/purchase_gift/ftci_card.h"

#include "analytics/hub/tracking_words.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/theme.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float CAPTION = 40, BUTTON = 76, MARGIN = 10;
const Engine::Colour PRECIOUS = Engine::Hex(0xFFC94D);

Engine::Colour ColourOf(const FtciGiftRewardModel& reward) {
  if (reward.State == GiftRewardState::Unlocked) return Engine::Theme::GO.Bottom;
  if (reward.State == GiftRewardState::Claimed) return Engine::Hex(0x24384F);
  return reward.IsUnlockedNext ? Engine::Theme::PLAIN.Edge : Engine::Theme::CARD.Bottom;
}

}  // namespace

void FtciCard::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_light", _light);
  fields("_dayText", _dayText);
  fields("_nextTimer", _nextTimer);
  fields("_rewards", _rewards);
  fields("_collectButton", _collectButton);
  fields("_doneIcon", _doneIcon);
}

void FtciCard::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  const float caption = (HEIGHT - CAPTION) / 2 - MARGIN, button = (BUTTON - HEIGHT) / 2 + MARGIN;
  PutPart(_light->Owner(), {0, (BUTTON - CAPTION) / 2}, {WIDTH - 2 * MARGIN, WIDTH - 2 * MARGIN});
  _light->Colour = PRECIOUS;
  PutPart(_dayText->Owner(), {0, caption}, {WIDTH - 2 * MARGIN, CAPTION});
  PutPart(_nextTimer->Owner(), {0, button}, {WIDTH - 2 * MARGIN, BUTTON});
  PutPart(_collectButton->Owner(), {0, button}, {WIDTH - 2 * MARGIN, BUTTON});
  PutPart(_doneIcon->Owner(), {0, button}, {BUTTON, BUTTON});
  PutPart(*_rewards, {0, (BUTTON - CAPTION) / 2}, {WIDTH, HEIGHT});
  StyleLabel(*_dayText, 30, Engine::TextAlignment::Centre);
  _doneIcon->IsRaycastTarget = false;
}

void FtciCard::OnEnabled() {
  _listeners.Add(_collectButton->Clicked, [this] {
    if (OnCollect) OnCollect();
  });
}

void FtciCard::Show(const FtciGiftRewardModel& reward) {
  MakeSurface(*_plate, ColourOf(reward));
  _dayText->SetText(Localize("IDS_FTCI_DAY_DYNAMIC", {reward.Day()}));
  const bool isHighlighted = reward.DelayedRewards->IsHighlighted && reward.State != GiftRewardState::Claimed;
  _dayText->Colour = isHighlighted ? PRECIOUS : Engine::Colour();
  _light->Owner().SetActive(isHighlighted);
  if (std::exchange(_shown, reward.DelayedRewards.Get()) != reward.DelayedRewards.Get())
    ShowRewardRow(*_rewards, reward.DelayedRewards->Rewards,
                  {WIDTH - 2 * MARGIN, HEIGHT - CAPTION - BUTTON - 4 * MARGIN},
                  {.Place = {TrackingContextType::Ftci, TrackingSubContextType::FtciCollect}});
  SetLabel(*_collectButton, Localize("IDS_COLLECT"));
  _collectButton->Owner().SetActive(reward.State == GiftRewardState::Unlocked);
  _doneIcon->Owner().SetActive(reward.State == GiftRewardState::Claimed);
  _nextTimer->Owner().SetActive(reward.IsUnlockedNext);
  if (!reward.IsUnlockedNext) return;
  _nextTimer->NetTimer = NetworkTimer::CreateFromTimestamp(reward.IsUnlockedAtInMs);
  _nextTimer->StartTimer();
}

}  // namespace Zal
