#include "creatures/sheet/bookmarks.h"

#include <algorithm>

#include "commands/creatures/bookmarks.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/previews/bookmark_icon.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

// --- What the server must hear

void CreatureBookmarkController::AddToRequestList(const CreatureStaticData& species, int32_t bookmark,
                                                  When when) {
  const std::string guid = DataManager::Instance().GetGuid(species);
  if (when == When::AfterBattle) {
    _requestsInBattle[guid] = bookmark;
    _requests.erase(guid);
  } else {
    _requests[guid] = bookmark;
  }
}

void CreatureBookmarkController::OnCreated() {
  _listeners.Add(EventDelegate::PlayerLeaves, [this](EventDelegate::Parting& parting) {
    if (_requests.empty() && _requestsInBattle.empty()) return;
    parting.push_back([this] {
      SendAll();
      return _requests.empty();
    });
  });
}

void CreatureBookmarkController::OnFrame() {
  if (_requests.empty()) return;
  _timer += GetWorld().Clock.Delta();
  if (_timer >= REQUEST_SEND_COOLDOWN) Send();
}

void CreatureBookmarkController::SendAll() {
  for (const auto& [guid, bookmark] : std::exchange(_requestsInBattle, {})) _requests[guid] = bookmark;
  Send();
}

// What was changed since the last request doesn't wait for its answer: without a line, only what is sent outlives the game.
void CreatureBookmarkController::Send() {
  if (std::ranges::includes(_underWay, _requests)) return;
  _timer = 0;
  _underWay = _requests;
  SetCreatureBookmark_Request request;
  request.CreatureBookMarkMap = _requests;
  const auto asked = Ask(request);
  asked.WhenDone([asked, sent = _requests, self = Engine::Ref(*this)] {
    if (!self) return;
    if (self->_underWay == sent) self->_underWay.clear();
    const auto& answer = asked.Result();
    self->OnAnswered(HasSucceeded(answer) ? answer->CreatureBookmarkResults : CreatureBookmarks());
  });
}

// What was changed since then stays, and is sent next. So does what the server refused.
void CreatureBookmarkController::OnAnswered(const CreatureBookmarks& confirmed) {
  _timer = 0;
  for (CreatureBookmarks* requests : {&_requests, &_requestsInBattle}) {
    std::erase_if(*requests, [&](const auto& request) {
      const auto kept = confirmed.find(request.first);
      return kept != confirmed.end() && kept->second == request.second;
    });
    for (const auto& [guid, bookmark] : *requests) {
      const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(guid);
      if (creature) creature->CreatureBookmarkIndex = bookmark;
    }
  }
  EventDelegate::FireReloadRosterEvent();
}

// --- The mark

namespace {

constexpr float SIDE = 112;
constexpr Engine::Vector2 OPTION{330, 88}, FIRST_OPTION{-(SIDE + OPTION.X) / 2 - 12, 0};

}  // namespace

void BookmarkVisualManager::Describe(Engine::Fields& fields) {
  fields("_bookmarkButton", _bookmarkButton);
  fields("_bookmarkIcon", _bookmarkIcon);
  fields("_options", _options, Engine::Count{1});
}

void BookmarkVisualManager::ArrangeTemplate() {
  auto& area = Owner().Add<Engine::Image>();
  area.SetAlpha(0);
  area.IsRaycastTarget = false;
  PutPart(_bookmarkButton->Owner(), {0, 0}, {SIDE, SIDE});
  PutPart(_bookmarkIcon->Owner(), {0, 0}, {84, 84});
  _bookmarkIcon->IsRaycastTarget = false;
  PutPart(_options.front()->Owner(), FIRST_OPTION, OPTION);
}

// Below the others, and beside them where the screen ends.
void BookmarkVisualManager::AddOption() {
  constexpr size_t ROWS = 8;
  const size_t place = _options.size();
  const auto& option = _options.emplace_back(Engine::Instantiate(*_options.front(), &Owner()));
  PutPart(option->Owner(),
          {FIRST_OPTION.X - float(place / ROWS) * (OPTION.X + 10), -float(place % ROWS) * (OPTION.Y + 10)},
          OPTION);
}

void BookmarkVisualManager::OnEnabled() {
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  while (config && _options.size() < config->CreatureBookmarkList.size()) AddOption();
  _listeners.Add(_bookmarkButton->Clicked, this, &BookmarkVisualManager::ToggleOptions);
  for (size_t i = 0; i < _options.size(); i++)
    _listeners.Add(_options[i]->Clicked, [this, i] { Choose(int32_t(i)); });
  _listeners.Add(EventDelegate::CreatureBookmarkChanged, [this](const Ptr<CreatureStaticData>& species) {
    if (species == _creature) Refresh();
  });
  _isChoosing = false;
  Refresh();
}

void BookmarkVisualManager::Initialize(const Ptr<CreatureStaticData>& species, When when) {
  _when = when;
  const Ptr<CreatureStaticData> collectible = species->GetLinkedCollectibleCreature();
  _creature = collectible ? collectible : species;
  Refresh();
}

void BookmarkVisualManager::ToggleOptions() {
  _isChoosing = !_isChoosing;
  _open = _isChoosing ? OpenPanel([this] { ToggleOptions(); }) : OpenPanel();
  Refresh();
  if (!_isChoosing) EventDelegate::FireBookmarkSelectionPopupClosed();
}

// The one that is pinned comes off.
void BookmarkVisualManager::Choose(int32_t index) {
  const int32_t chosen = index == BookmarkIcon::Of(*_creature) ? BookmarkIcon::NONE : index;
  PlayerSave::Instance().TryUpdateCreatureBookmark(*_creature, chosen, _when == When::AfterBattle);
  CreatureBookmarkController::Instance().AddToRequestList(*_creature, chosen + 1, _when);
  EventDelegate::FireCreatureBookChosen(chosen);
  EventDelegate::FireCreatureBookmarkChanged(_creature);
  Start(Pulse(_bookmarkIcon->Owner(), 0.4f, 0.3f));
  ToggleOptions();
}

bool BookmarkVisualManager::CanMark() const {
  if (!_creature) return false;
  const RunningGame& game = RunningGame::Current();
  const bool isNewInBattle = _when == When::AfterBattle && _creature->IsPlayable() &&
                             game.IsTutorialComplete() && !game.IsSwitchedOff("creature_bookmark");
  return isNewInBattle || BookmarkIcon::CanMark(*_creature);
}

void BookmarkVisualManager::Refresh() {
  const bool isEnabled = CanMark();
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  const size_t count = isEnabled && config ? config->CreatureBookmarkList.size() : 0;
  _bookmarkButton->Owner().SetActive(count > 0);
  SetLabel(*_bookmarkButton, "");
  _bookmarkIcon->Owner().SetActive(count > 0);
  const int32_t current = count > 0 ? BookmarkIcon::Of(*_creature) : BookmarkIcon::NONE;
  BookmarkIcon::Draw(*_bookmarkIcon, current);
  for (size_t i = 0; i < _options.size(); i++) {
    const bool isShown = _isChoosing && i < count;
    _options[i]->Owner().SetActive(isShown);
    if (!isShown) continue;
    const std::string name = Localize(config->CreatureBookmarkList[i].GetOrDefault()->CreatureBookmarkName);
    SetLabel(*_options[i], int32_t(i) == current ? "✕ " + name : name);
  }
}

}  // namespace Zal
