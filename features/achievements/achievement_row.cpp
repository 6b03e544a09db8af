#include "features/achievements/achievement_row.h"

#include "core/util/localize.h"
#include "data/records/features/mission_section_type.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/reward_list.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/theme.h"
#include "events/achievement_events.h"
#include "features/rewards/lists/reward_preview.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

using Status = AchievementEntry::Status;

// From the left: the reward, the words, the button.
constexpr float WIDTH = 748, HEIGHT = 190;
constexpr float KIND = 44, PICTURE = 104, REWARD = 130, BUTTON = 190, WORDS = WIDTH - REWARD - BUTTON - 40;
constexpr float REWARD_X = (REWARD - WIDTH) / 2 + 6, WORDS_X = -WIDTH / 2 + REWARD + 16 + WORDS / 2,
                BUTTON_X = (WIDTH - BUTTON) / 2 - 12;

const char* StateTextOf(Status state) {
  if (state == Status::Completed) return "IDS_STEP_COLLECTED";
  if (state == Status::Locked) return "IDS_ACHIEVEMENT_LOCKED";
  return state == Status::NewlyUnlocked ? "IDS_ACHIEVEMENT_NEW" : nullptr;
}

// The older ones have none of their own.
MissionSectionType SectionOf(const AchievementEntry& entry) {
  return entry.IsStep ? MissionSectionType::General : static_cast<MissionSectionType>(entry.Section);
}

}  // namespace

void AchievementV2GroupTracker::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_picture", _picture);
  fields("_kindIcon", _kindIcon);
  fields("_amount", _amount);
  fields("_infoButton", _infoButton);
  fields("_title", _title);
  fields("_description", _description);
  fields("_progressBack", _progressBack);
  fields("_progressFill", _progressFill);
  fields("_progressText", _progressText);
  fields("_stateText", _stateText);
  fields("_collectButton", _collectButton);
}

void AchievementV2GroupTracker::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  Engine::RectOf(*this).SetSize({WIDTH, HEIGHT});
  PutPart(_picture->Owner(), {REWARD_X, 18}, {PICTURE, PICTURE});
  PutPart(_kindIcon->Owner(), {REWARD_X - 44, 62}, {KIND, KIND});
  _kindIcon->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PutPart(_amount->Owner(), {REWARD_X, -66}, {REWARD, 36});
  PutPart(_infoButton->Owner(), {REWARD_X + 44, 62}, {52, 52});
  PutPart(_title->Owner(), {WORDS_X, 62}, {WORDS, 44});
  PutPart(_description->Owner(), {WORDS_X, 4}, {WORDS, 70});
  PutPart(_progressBack->Owner(), {WORDS_X, -62}, {WORDS, 34});
  PutPart(_progressFill->Owner(), {WORDS_X, -62}, {WORDS, 34});
  PutPart(_progressText->Owner(), {WORDS_X, -62}, {WORDS, 34});
  PutPart(_stateText->Owner(), {BUTTON_X, 0}, {BUTTON, 80});
  PutPart(_collectButton->Owner(), {BUTTON_X, 0}, {BUTTON, 84});
  StyleLabel(*_amount, 30, Engine::TextAlignment::Centre);
  StyleLabel(*_title, 36, Engine::TextAlignment::Left);
  _title->IsBold = true;
  StyleLabel(*_description, 28, Engine::TextAlignment::Left);
  _description->Wraps = true;
  StyleLabel(*_progressText, 26, Engine::TextAlignment::Centre);
  StyleLabel(*_stateText, 30, Engine::TextAlignment::Centre);
  _progressBack->Colour = Engine::Theme::HOLLOW;
  _progressFill->Colour = Engine::Theme::FILLED_BOTTOM;
  _progressFill->Type = Engine::ImageType::Filled;
  for (const auto& image : {_progressBack, _progressFill}) image->IsRaycastTarget = false;
  MakeSurface(*_plate, Engine::Theme::CARD.Bottom);
}

void AchievementV2GroupTracker::OnEnabled() {
  _listeners.Add(_infoButton->Clicked, [this] {
    RewardPreview::Open({_entry.Reward}, "IDS_ACHIEVEMENTS");
    EventDelegate::FireOnOpenRewardToolTipEvent();
  });
}

void AchievementV2GroupTracker::Show(const AchievementEntry& entry) {
  _entry = entry;
  _title->SetText(GetSpriteForMissionType(SectionOf(entry)) + " " + entry.Title);
  _description->SetText(entry.Description);
  _kindIcon->Owner().SetActive(entry.KindIcon.has_value());
  if (entry.KindIcon) _kindIcon->LoadImageFromBundle(*entry.KindIcon);
  const bool isUnderWay = entry.State == Status::InProgress || entry.State == Status::NewlyUnlocked;
  _progressBack->Owner().SetActive(isUnderWay);
  _progressFill->Owner().SetActive(isUnderWay);
  _progressFill->SetFillAmount(static_cast<float>(entry.Progress()));
  _progressText->SetText(isUnderWay ? std::to_string(entry.Amount) + "/" + std::to_string(entry.Target) : "");
  const char* const state = StateTextOf(entry.State);
  _stateText->SetText(state ? Localize(state) : "");
  _collectButton->Owner().SetActive(entry.State == Status::ReadyToCollect);
  SetLabel(*_collectButton, Localize("IDS_COLLECT"));
  MakeSurface(*_plate, entry.State == Status::ReadyToCollect ? Engine::Theme::PLAIN.Edge
                       : isUnderWay                          ? Engine::Theme::CARD.Bottom
                                                             : Engine::Hex(0x24384F));
  ShowReward();
}

// The first thing that it brings, and how many there are; the button tells the others.
void AchievementV2GroupTracker::ShowReward() {
  const auto items = _entry.Reward ? _entry.Reward->GetRewardPreview() : std::vector<RewardItemValue>();
  _infoButton->Owner().SetActive(items.size() > 1);
  if (items.empty()) return _amount->SetText("");
  const auto quantity = items.front().GetQuantity();
  const int32_t amount = quantity ? quantity->GetValue(0) : 0;
  _amount->SetText(items.size() > 1 ? Localize("IDS_ACH_REWARDS", {std::ssize(items)})
                   : amount > 1     ? std::to_string(amount)
                                    : "");
  _picture->LoadRewardPreviewImage(items.front().Reward, IconStyle::NoBackground);
}

}  // namespace Zal
