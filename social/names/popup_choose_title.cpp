#include "social/names/popup_choose_title.h"

#include <algorithm>

#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/player_badge_data.h"
#include "engine/interface/layout_group.h"
#include "events/player_events.h"
#include "events/settings_events.h"
#include "session/player/player_save.h"

namespace Zal {

// --- One title

void TitleRow::Describe(Fields& fields) { fields("_titleButton", _titleButton); }

void TitleRow::ArrangeTemplate() { Engine::RectOf(*_titleButton).Stretch(); }

void TitleRow::OnEnabled() {
  _listeners.Add(_titleButton->Clicked, [this] { Chosen.Raise(_titleIndex); });
}

void TitleRow::Show(int32_t titleIndex, const std::string& text, bool isChosen) {
  _titleIndex = titleIndex;
  SetLabel(*_titleButton, text);
  _titleButton->SetInteractable(!isChosen);
}

// --- All of them

void PopupChooseTitle::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_titles", _titles);
  fields("_sortButton", _sortButton);
  fields("_closeButton", _closeButton);
}

void PopupChooseTitle::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_titles, {720, 110}, {16, 16}, 1, Engine::TextAlignment::Centre);
}

void PopupChooseTitle::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _isAlphabetical = false;
  _listeners.Add(_sortButton->Clicked, [this] {
    _isAlphabetical = !_isAlphabetical;
    EventDelegate::FireSortingTitleChanged(_isAlphabetical);
    ShowTitles();
  });
  _listeners.Add(EventDelegate::PlayerTitleChangedEvent, this, &PopupChooseTitle::ShowTitles);
  ShowTitles();
}

// The last row is for none.
void PopupChooseTitle::ShowTitles() {
  std::vector<std::pair<int32_t, std::string>> titles;
  for (const auto& owned : PlayerSave::Instance().CollectibleSave.OwnedCollectibles())
    if (const auto title = owned.As<PlayerTitleData>())
      titles.emplace_back(title->TitleIndex, Localize(title->Loc));
  std::ranges::reverse(titles);
  if (_isAlphabetical)
    std::ranges::stable_sort(titles, {}, [](const auto& title) { return Orvex::SortingKey(title.second); });
  _title->SetText(Localize("IDS_PICK_A_TITLE", {titles.size(), DataManager::Instance().GetTitles().size()}));
  _sortButton->Owner().SetActive(titles.size() > 1);
  SetLabel(*_sortButton, Localize(_isAlphabetical ? "IDS_TITLES_BY_AGE" : "IDS_TITLES_BY_NAME"));
  titles.emplace_back(NO_TITLE, Localize("IDS_DPGTITLE_NONE"));
  const int64_t worn = PlayerSave::Instance().PlayerStatus->Title;
  _rows.Show(titles, [worn](TitleRow& row, const std::pair<int32_t, std::string>& title) {
    row.Show(title.first, title.second, worn > 0 ? title.first == worn : title.first == NO_TITLE);
    row.Chosen.Clear();
    row.Chosen.Add([](int32_t titleIndex) {
      EventDelegate::FireCurrentPlayerTitleChanged(titleIndex);
      SetPlayerTitle_Request request;
      request.Title = titleIndex;
      Ask(request).Forget();
    });
  });
}

}  // namespace Zal
