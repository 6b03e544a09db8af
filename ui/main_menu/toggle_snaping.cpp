#include "ui/main_menu/toggle_snaping.h"

#include <algorithm>
#include <cmath>

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/shell_events.h"
#include "ui/main_menu/coming_soon_screen.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/open_panel.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {
constexpr Engine::Colour LIT =
    Engine::Hex(0xFFFDF4);  // on the golden plate; otherwise symbols have their own
}

void ToggleSnaping::Describe(Engine::Fields& fields) {
  fields("_toggle", _toggle, Engine::OnSameObject{});
  fields("_icon", _icon);
  fields("_closeIcon", _closeIcon);
  fields("_label", _label);
  fields("_badge", _badge);
  fields("_arrow", _arrow);
  fields("_snapIndex", SnapIndex);
  fields("_page", _page);
  fields("_navTabAudioEvent", _navTabAudioEvent);
}

void ToggleSnaping::ArrangeTemplate() { _navTabAudioEvent = MakeScreenSound("Sfx_Tab"); }

// --- The look

void ToggleSnaping::SetPage(int32_t index, const std::string& page,
                            const std::vector<CallToActionId>& badges) {
  SnapIndex = index;
  _page = page;
  Sibling<Engine::Image>().SetAlpha(0);    // the bar shows which tab is lit
  _icon->Owner().SetName(page + " icon");  // which tells its symbol
  _icon->IsRaycastTarget = _closeIcon->IsRaycastTarget = _label->IsRaycastTarget = false;
  for (const auto& icon : {_icon, _closeIcon}) {
    icon->Rect().SetAnchors({0.5f, 0.64f}, {0.5f, 0.64f});
    icon->Rect().SetSize({96, 96});
  }
  _closeIcon->Owner().SetActive(false);
  _label->Rect().SetAnchors({0, 0.1f}, {1, 0.34f});
  _label->Rect().SetSizeDelta({});
  _label->FontSize = 30;
  _label->IsBold = true;
  _label->Alignment = Engine::TextAlignment::Centre;
  _badge->PutOn(*_toggle, badges);
  // Who has come back to the collection comes before a sale there.
  if (page == MainMenuSceneManager::ROSTER_SCENE_NAME)
    _badge->OverrideState = CallToAction::LevelType::Collectable;
  // On the symbol's shoulder; its banner hangs over the middle of the tab.
  _badge->Anchor = {0.5f, 0.64f};
  _badge->Offset = {46, 36};
  _badge->Banner().SetAnchoredPosition({-_badge->Offset.X, 34});
  _badge->AddBanner(CallToActionHelper::BOTTOM_BAR_PVP_INCUB_COST_REDUC_BANNER, "IDS_INCUBATORS_CHEAPER");
  _badge->AddBanner(CallToActionHelper::CREATURE_DISCOUNT_BANNER, "IDS_CREATURES_CHEAPER");
  _badge->AddBanner(CallToActionHelper::BACK_TO_CAMPAIGN_BANNER, "IDS_BACK_TO_CAMPAIGN");
  _arrow->Rect().SetAnchors({0.5f, 1}, {0.5f, 1});
  _arrow->Rect().SetSize({120, 120});
  _arrow->SetText("▼");
  _arrow->FontSize = 96;
  _arrow->Colour = Engine::Hex(0xFFC94D);
  _arrow->Alignment = Engine::TextAlignment::Centre;
  _arrow->IsRaycastTarget = false;
  _arrow->Owner().SetActive(false);
}

void ToggleSnaping::SetCloseMark(bool isShown) {
  _closeIcon->Owner().SetActive(isShown);
  _icon->Owner().SetActive(!isShown);
}

// Only over the map: elsewhere they would cover what the player is about to tap. Not while the bar is hidden below the
// screen, either.
void ToggleSnaping::PointAtPage() {
  const auto bounce = float(std::abs(std::sin(4 * GetWorld().Clock.Time())));
  _arrow->Rect().SetAnchoredPosition({0, 70 + 40 * bounce});
  const bool isOverMap =
      ScrollRectSnap::Instance().CurrentScreen() == MainMenuIndexes::MAP_INDEX && !OpenPanel::IsAnyOpen();
  const bool isBarHidden = Engine::RectOf(*this).WorldRectangle().Y < -1;
  _arrow->SetAlpha(isOverMap && !isBarHidden ? 1 : 0);
  const bool hasToCollect = _timer && _timer->IsActive && _timer->IsCollectable;
  _badge->TakeBannerIn(!isOverMap || isBarHidden || hasToCollect);
  KeepBannerOnScreen();
}

// Over the middle of the tab, unless it is wide and the tab at the screen's edge.
void ToggleSnaping::KeepBannerOnScreen() {
  constexpr float MARGIN = 8;
  Engine::RectTransform& banner = _badge->Banner();
  const float half = banner.Width() / 2 + MARGIN, bar = Engine::RectOf(*Owner().Parent()).Width();
  const float middle = (float(SnapIndex) + 0.5f) * Engine::RectOf(*this).Width();
  const float place = std::max(std::min(middle, bar - half), half) - middle - _badge->Offset.X;
  if (banner.AnchoredPosition().X != place) banner.SetAnchoredX(place);
}

// The symbol grows as the page comes.
void ToggleSnaping::OnFrame() {
  if (!ScrollRectSnap::IsValid()) return;
  if (_shine >= 1) _arrow->Owner().SetActive(false);
  PointAtPage();
  const float way = std::abs(ScrollRectSnap::Instance().Place() - static_cast<float>(SnapIndex));
  const float shine = std::max(1 - way, 0.0f);
  if (shine == _shine) return;
  _shine = shine;
  const float scale = 0.8f + 0.35f * shine;
  _icon->Owner().LocalScale = _closeIcon->Owner().LocalScale = {scale, scale, 1};
  _label->SetAlpha(0.7f + 0.3f * shine);
  _icon->Colour = shine > 0.5f ? LIT : Engine::Colour();
}

// --- The tab at work

void ToggleSnaping::OnEnabled() {
  _listeners.Add(_toggle->Changed, this, &ToggleSnaping::TriggerToggle);
  _listeners.Add(EventDelegate::SnapToElement, [this](int32_t index, const std::string&) {
    // Whoever has turned to the page has asked already.
    if (index == SnapIndex) _toggle->SetIsOnSilently(true);
  });
  _listeners.Add(EventDelegate::ShowArrowOnBattleAnimationEvent,
                 [this] { _arrow->Owner().SetActive(SnapIndex == MainMenuIndexes::BATTLE_INDEX); });
  _label->SetText(Localize(ComingSoonScreen::TitleOf(_page)));
}

// A tab that is lit can be tapped, too: the map turns then, and what covers a page is closed.
void ToggleSnaping::OnPointerDown(const Engine::PointerEvent&) { _wasOn = _toggle->IsOn(); }
void ToggleSnaping::OnPointerClick(const Engine::PointerEvent&) {
  if (!_toggle->IsInteractable()) return;
  // What only closes something isn't another page.
  if (_closeIcon->Owner().IsActive()) {
    AudioManager::Instance().PlayGenericUiTapSound();
  } else if (_navTabAudioEvent) {
    AudioManager::Instance().PlayAudioEventOneOff(_navTabAudioEvent);
  }
  if (_wasOn) TriggerToggle(true);
}

void ToggleSnaping::TriggerToggle(bool isOn) {
  const UnfinishedWork::Kind begun = UnfinishedWork::Find();
  if (begun == UnfinishedWork::Kind::None) {
    if (isOn) {
      TurnToPage();
    } else {
      EventDelegate::FireBottomToggleValueChangedEvent(false);
    }
  } else if (isOn) {
    LightCurrentTab();
    const bool isAtRecycling =
        begun == UnfinishedWork::Kind::Recycling && SnapIndex == MainMenuIndexes::ROSTER_INDEX;
    if (!isAtRecycling) UnfinishedWork::AsksFirst({this, [this] { TurnToPage(); }});
  }
}

void ToggleSnaping::TurnToPage() {
  ScrollRectSnap::Instance().TriggerToggle(SnapIndex);
  EventDelegate::FireBottomToggleValueChangedEvent(true);
}

void ToggleSnaping::LightCurrentTab() {
  for (const auto& tab : Engine::World::Current().FindAll<ToggleSnaping>()) {
    if (tab->SnapIndex == ScrollRectSnap::Instance().CurrentScreen()) tab->_toggle->SetIsOnSilently(true);
  }
}

}  // namespace Zal
