#include "app/advertisement_card.h"

#include <array>
#include <cmath>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/files/preferences.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "platform/ads/advertiser.h"

namespace Zal {

namespace {

// Below the system's sheet, above all else.
constexpr int32_t ABOVE_THE_GAME = 19'000;
// What players like, and what suits them in the same order.
constexpr std::array ANSWERS = {"IDS_AD_TASK_COLLECTING", "IDS_AD_TASK_BATTLES", "IDS_AD_TASK_WALKING"};
constexpr std::array ADVERTISEMENTS = {"IDS_AD_MUSEUM", "IDS_AD_BAKERY", "IDS_AD_BOOTS"};
constexpr const char* INTEREST = "Advertiser.Interest";
constexpr int32_t UNKNOWN = -1;

Advertiser& Current() { return Engine::World::Current().Get<Advertiser>(); }

void Label(Engine::Button& button, const char* textKey) { SetLabel(button, Localize(textKey)); }

}  // namespace

void AdvertisementCard::AddTo(Engine::World& world) {
  world.Get<Advertiser>().UsualEnd = nullptr;
  world.Get<Advertiser>().WantsToKnowPlayer = true;
  AdvertisementCard& card = Engine::Instantiate(Engine::Template<AdvertisementCard>());
  world.Scenes.KeepAcrossScenes(card.Owner());
}

void AdvertisementCard::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_text", _text);
  fields("_countdown", _countdown);
  fields("_answerButtons", _answerButtons, Engine::Count{int(ANSWERS.size())});
  fields("_claimButton", _claimButton);
  fields("_cancelButton", _cancelButton);
  fields("_panel", _panel, Engine::LeftEmpty{});
}

void AdvertisementCard::ArrangeTemplate() {
  const std::vector<Engine::SceneObject*> parts = Owner().Children();
  auto& canvas = Owner().Add<Engine::Canvas>();
  canvas.SetSortingLayer("Error");
  canvas.SortingOrder = ABOVE_THE_GAME;
  Owner().Add<Engine::Image>().Colour = Engine::Hex(0x000000, 0.85f);
  _panel = Owner().AddChild("Panel");
  _panel->Add<Engine::Panel>();
  _panel->Add<Engine::Image>();
  for (Engine::SceneObject* const part : parts) part->SetParent(_panel.Get());
}

void AdvertisementCard::OnCreated() {
  for (size_t i = 0; i < _answerButtons.size(); i++) {
    _answerButtons[i]->Clicked.Add([this, i] {
      if (Current().MayKnowPlayer) GetWorld().Get<Engine::Preferences>().SetInteger(INTEREST, int32_t(i));
      Current().End(true);
    });
  }
  _claimButton->Clicked.Add([] { Current().End(true); });
  _cancelButton->Clicked.Add([] { Current().End(false); });
  Current().Changed.Add([this] { ShowCurrent(); });
  ShowCurrent();
}

bool AdvertisementCard::IsTask() const { return Current().Shown() == Advertiser::Kind::Task; }
bool AdvertisementCard::IsPaid() const { return Current().Shown() != Advertiser::Kind::BetweenScreens; }

void AdvertisementCard::ShowCurrent() {
  const bool isShown = Current().Shown().has_value();
  _open = {};
  _free.reset();
  Owner().SetActive(isShown);
  if (!isShown) return;
  _free.emplace();
  _open = OpenPanel(nullptr, [this] { Current().End(!IsTask() && _shownSeconds == 0); });
  _end = GetWorld().Clock.UnscaledTime() + SECONDS;
  _shownSeconds = -1;
  const char* const text = IsTask() ? "IDS_AD_TASK_TEXT" : ADVERTISEMENTS[ChooseAdvertisement()];
  _title->SetText(Localize(IsTask() ? "IDS_AD_TASK_TITLE" : "IDS_AD_TITLE"));
  _text->SetText(Localize(text));
  for (size_t i = 0; i < ANSWERS.size(); i++) {
    _answerButtons[i]->Owner().SetActive(IsTask());
    Label(*_answerButtons[i], ANSWERS[i]);
  }
  Label(*_claimButton, IsPaid() ? "IDS_AD_CLAIM" : "IDS_CONTINUE");
  Label(*_cancelButton, "IDS_AD_LEAVE");
  ShowTimeLeft();
}

// Without the player's consent, what he once said is forgotten.
size_t AdvertisementCard::ChooseAdvertisement() {
  Engine::Preferences& preferences = GetWorld().Get<Engine::Preferences>();
  if (!Current().MayKnowPlayer) preferences.SetInteger(INTEREST, UNKNOWN);
  const int32_t interest = preferences.GetInteger(INTEREST, UNKNOWN);
  const bool isKnown = interest >= 0 && interest < int32_t(ADVERTISEMENTS.size());
  return isKnown ? size_t(interest) : _shownCount++ % ADVERTISEMENTS.size();
}

void AdvertisementCard::OnFrame() { ShowTimeLeft(); }

void AdvertisementCard::ShowTimeLeft() {
  const double left = IsTask() ? 0 : std::ceil(_end - GetWorld().Clock.UnscaledTime());
  const auto seconds = static_cast<int64_t>(std::max(left, 0.0));
  if (std::exchange(_shownSeconds, seconds) == seconds) return;
  const bool isOver = seconds == 0;
  _countdown->Owner().SetActive(!isOver);
  _countdown->SetText(Localize("IDS_AD_COUNTDOWN", {seconds}));
  _claimButton->Owner().SetActive(isOver && !IsTask());
  _cancelButton->Owner().SetActive(IsPaid() && (!isOver || IsTask()));
}

}  // namespace Zal
