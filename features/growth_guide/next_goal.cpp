#include "features/growth_guide/next_goal.h"

#include <algorithm>

#include "commands/creatures/creature.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/cards/creature_ways.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/theme.h"
#include "features/campaign/campaign_manager.h"
#include "features/news/news_links.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 800, HEIGHT = 130, BUTTON = 220, MARGIN = 24;

struct Goal {
  std::string Text;
  std::function<void()> GoThere;
};

std::function<void()> WayTo(DeeplinkLocation place) {
  return [place] { NewsPlace(place, ShopCategory::Top).Open(); };
}

// The one to which he is closest; none for who has met none that he doesn't own. Hybrids, and the prizes of raids and
// events, aren't found on the map.
Ptr<Creature> NextCreature() {
  auto sought = PlayerSave::Instance().SeenCreatures();
  std::erase_if(sought, [](const Ptr<Creature>& creature) {
    return !RunningGame::Current().MostActivePeriod(*creature->Data) && !creature->IsUnlockReady();
  });
  const auto missing = [](const Ptr<Creature>& creature) {
    return creature->GetCurrentNextMaxDnaAmount() - creature->Dna;
  };
  const auto next = std::ranges::min_element(sought, {}, missing);
  return next == sought.end() ? nullptr : *next;
}

Ptr<CampaignMissionData> NextMission() {
  const CampaignStates states = CampaignManager::States();
  const std::string chapter = states.GetChapterFirstState(CampaignEntityState::Unlocked);
  const auto data = CampaignChapterData::Link(chapter).GetNoWarning();
  const int32_t mission =
      data ? states.GetFirstStateMissionIndex(chapter, CampaignEntityState::Unlocked) : -1;
  return mission < 0 ? nullptr : data->Missions[size_t(mission)].GetNoWarning();
}

std::optional<Goal> FindGoal() {
  const auto creature = NextCreature();
  const std::string name = creature ? Localize(creature->Data->LocalizedKeyName) : "";
  if (creature && creature->IsUnlockReady())
    return Goal{Localize("IDS_GUIDE_NEXT_CREATE", {name}),
                [species = creature->Data] { CreatureWays::OpenSheet(species); }};
  if (const auto mission = NextMission())
    return Goal{Localize("IDS_GUIDE_NEXT_MISSION", {Localize(mission->MissionTitle)}),
                WayTo(DeeplinkLocation::Campaign)};
  if (!creature) return std::nullopt;
  return Goal{Localize("IDS_GUIDE_NEXT_CREATURE", {name, TextOfNumber(creature->Dna),
                                                   TextOfNumber(creature->GetCurrentNextMaxDnaAmount())}),
              WayTo(DeeplinkLocation::Map)};
}

}  // namespace

void NextGoal::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_text", _text);
  fields("_leadButton", _leadButton);
}

void NextGoal::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  MakeSurface(*_plate, Engine::Hex(0x1F3654));
  StyleLabel(*_text, 36, Engine::TextAlignment::Left);
  _text->Wraps = true;
  PutPart(_text->Owner(), {-(BUTTON + MARGIN) / 2, 0}, {WIDTH - BUTTON - 3 * MARGIN, HEIGHT - MARGIN});
  PutPart(_leadButton->Owner(), {(WIDTH - BUTTON) / 2 - MARGIN, 0}, {BUTTON, 84});
}

void NextGoal::OnEnabled() {
  SetLabel(*_leadButton, Localize("IDS_GUIDE_GO"));
  // What lies over the place closes first.
  _listeners.Add(_leadButton->Clicked, [this] {
    const auto goThere = _goThere;
    PopupManager::Instance().CloseAllPopup();
    goThere();
  });
}

void NextGoal::Show() {
  const auto goal = FindGoal();
  Owner().SetActive(goal.has_value());
  if (!goal) return;
  _text->SetText(goal->Text);
  _goThere = goal->GoThere;
}

}  // namespace Zal
