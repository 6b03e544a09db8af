#include "features/tutorials/dialogs/popup_tutorial_dialog.h"

#include <algorithm>
#include <cmath>

#include "core/util/localize.h"
#include "engine/interface/canvas_group.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"
#include "social/player_variables.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float WIDTH = 1000, HEIGHT = 320, MARGIN = 50;
constexpr float PADDING = 40, BESIDE_QUIBBIT = 350;  // what the words leave free at their sides
constexpr float ARROW = -HEIGHT / 2 + 8;             // half below the box, out of the way of long texts
constexpr double FADE = 0.333;

// Ends the popup with whoever waits for it.
struct OpenDialog {
  explicit OpenDialog(Ref<PopupTutorialDialog> popup) : Popup(std::move(popup)) {}
  ~OpenDialog() {
    if (Popup && Engine::World::Exists() && Engine::World::Current().IsRunning()) Popup->ClosePopup();
  }
  OpenDialog(const OpenDialog&) = delete;
  OpenDialog& operator=(const OpenDialog&) = delete;
  const Ref<PopupTutorialDialog> Popup;
};

}  // namespace

// --- Opening and closing

Ref<PopupTutorialDialog> PopupTutorialDialog::Open(const Dialogs& dialogs, DialogEnd end) {
  PopupManager& popups = PopupManager::Instance();
  popups.Close(POPUP_ID);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(DIALOG_DATA, dialogs);
  parameters->addParam(IS_CLICKABLE, end == DialogEnd::WaitsForTap);
  popups.Show(POPUP_ID, parameters);
  const auto popup = popups.GetPopupById(POPUP_ID);
  return popup ? popup->Get<PopupTutorialDialog>() : nullptr;
}

Engine::Routine PopupTutorialDialog::Tell(Dialogs dialogs) {
  const OpenDialog open(Open(dialogs));
  bool isDone = false;
  Engine::Listeners listeners;
  if (open.Popup) listeners.Add(open.Popup->Done, [&isDone] { isDone = true; });
  co_await Engine::Until([&] { return isDone || !open.Popup; });
}

void PopupTutorialDialog::CloseOpen() {
  const auto popup = PopupManager::Instance().GetPopupById(POPUP_ID);
  if (popup) popup->Get<PopupTutorialDialog>()->ClosePopup();
}

void PopupTutorialDialog::ClosePopup() {
  if (std::exchange(_isClosing, true)) return;
  const bool isInstant = _next > 0 && _dialogData[_next - 1]->CloseInstantly;
  if (isInstant || !Owner().IsActive()) {
    Popup::ClosePopup();
  } else {
    Start(FadeOut());
  }
}

Engine::Routine PopupTutorialDialog::FadeOut() {
  Engine::CanvasGroup& group = Sibling<Engine::CanvasGroup>();
  group.BlocksRaycasts = false;
  for (double left = FADE; left > 0; left -= GetWorld().Clock.UnscaledDelta()) {
    group.Alpha = static_cast<float>(left / FADE);
    co_await Engine::NextFrame();
  }
  Popup::ClosePopup();
}

// --- Parts

void PopupTutorialDialog::Describe(Fields& fields) {
  fields("_shade", _shade);
  fields("_quibbit", _quibbit);
  fields("_dialogBox", _dialogBox);
  fields("_title", _title);
  fields("_body", _body);
  fields("_nextArrow", _nextArrow);
  fields("_image", _image);
  fields("_imageTitle", _imageTitle);
}

void PopupTutorialDialog::ArrangeTemplate() {
  Engine::SceneObject& parts = GatherParts(*this);
  PutPart(parts, {}, {});
  RectOf(parts).Stretch();
  PutPart(_shade->Owner(), {}, {});
  RectOf(*_shade).Stretch();
  _shade->IsRaycastTarget = true;
  PlaceSurface(*_dialogBox, {}, {WIDTH, HEIGHT}, Hex(0x1C3A5E));
  _dialogBox->IsRaycastTarget = true;
  for (Engine::SceneObject* const part :
       {&_quibbit->Owner(), &_title->Owner(), &_body->Owner(), &_nextArrow->Owner()})
    part->SetParent(&_dialogBox->Owner(), Engine::KeepPlace::Local);
  PutPart(_quibbit->Owner(), {}, {Quibbit::WIDTH, Quibbit::HEIGHT});
  PlaceLabel(*_title, {0, 112}, {0, 56}, 40, TextAlignment::Left);
  PlaceLabel(_body->Sibling<Text>(), {0, -28}, {0, 224}, 40, TextAlignment::Left);
  _body->Sibling<Text>().Wraps = true;
  _body->Sibling<Text>().IsBold = false;
  _title->Colour = GOLD;
  PlaceLabel(*_nextArrow, {WIDTH / 2 - 50, ARROW}, {60, 60}, 44);
  _nextArrow->SetText("▼");
  PutPart(_image->Owner(), {0, 60}, {760, 760});
  const auto image = _image->FindSibling<Engine::Image>();
  image->PreservesAspect = true;
  image->IsRaycastTarget = false;
  PlaceLabel(*_imageTitle, {0, 500}, {WIDTH, 80}, 52);
}

void PopupTutorialDialog::OnEnabled() {
  Popup::OnEnabled();
  SetBackAction([this] { OnTapped(); });
  _listeners.Add(EventDelegate::TypingTextEnded, this, &PopupTutorialDialog::OnTyped);
  _listeners.Add(EventDelegate::FontChange, [this] {
    if (_next > 0) ShowDialog(*_dialogData[_next - 1]);
  });
  AnswerByItself([this] { ClosePopup(); });
}

// --- Dialogs

void PopupTutorialDialog::SetPopupParameters(const Parameters& parameters) {
  for (const auto& link : parameters.getParam(DIALOG_DATA)) {
    if (const auto dialog = link.Get()) _dialogData.push_back(dialog);
  }
  _isClickable = parameters.getParam(IS_CLICKABLE, true);
  if (_dialogData.empty()) {
    Popup::ClosePopup();
  } else {
    ShowNextDialog();
  }
}

void PopupTutorialDialog::OnTapped() {
  if (_isClosing) return;
  if (_body->IsTyping()) return _body->Skip();
  if (_next < _dialogData.size()) return ShowNextDialog();
  if (_isClickable) Done.Raise();
}

void PopupTutorialDialog::ShowNextDialog() {
  ShowDialog(*_dialogData[_next++]);
  if (_next == _dialogData.size() && !_isClickable) Sibling<Engine::CanvasGroup>().BlocksRaycasts = false;
}

void PopupTutorialDialog::ShowDialog(const TutorialDialogData& dialog) {
  using Type = TutorialDialogImageData::DialogType;
  const auto* const picture = dynamic_cast<const TutorialDialogImageData*>(&dialog);
  const Type type = picture ? picture->Type : Type::OnlyText;
  SetShown(*_image, false);
  SetShown(*_imageTitle, false);
  SetShown(*_dialogBox, type != Type::OnlyImage);
  MakeSurface(*_shade, Hex(0x030810, dialog.FilterEnabled ? 0.5f : 0));
  _shade->IsRaycastTarget = true;  // a tap anywhere goes on
  _quibbit->Appear(dialog);
  if (type != Type::OnlyText) ShowImage(*picture);
  if (type != Type::OnlyImage) ShowText(dialog);
  PlaceBox(dialog);
}

void PopupTutorialDialog::ShowText(const TutorialDialogData& dialog) {
  _title->SetText(Localize(dialog.TitleStringId));
  MakeRoomForQuibbit(dialog);
  SetShown(*_nextArrow, false);
  _body->StartTypingText(FillVariables(Localize(dialog.BodyStringId)));
}

void PopupTutorialDialog::MakeRoomForQuibbit(const TutorialDialogData& dialog) {
  const bool isShown = dialog.QuibbitAnimState != QuibbitAnimState::Hidden;
  const auto roomAt = [&](HorizontalAnchor side) {
    return isShown && dialog.HorizontalAnchor == side ? BESIDE_QUIBBIT : PADDING;
  };
  const float left = roomAt(HorizontalAnchor::Left), right = roomAt(HorizontalAnchor::Right);
  for (Engine::RectTransform* const words : {&RectOf(*_title), &RectOf(*_body)}) {
    words->SetAnchoredX((left - right) / 2);
    words->SetSize({WIDTH - left - right, words->Height()});
  }
}

void PopupTutorialDialog::ShowImage(const TutorialDialogImageData& dialog) {
  SetShown(*_imageTitle,
           dialog.Type == TutorialDialogImageData::DialogType::OnlyImage && !dialog.ImageTitle.empty());
  _imageTitle->SetText(Localize(dialog.ImageTitle));
  if (const auto picture = dialog.Image.Get()) _image->LoadImageFromBundle(*picture);
}

// Never at the very edge of the screen, where the mascot's head wouldn't be seen either.
void PopupTutorialDialog::PlaceBox(const TutorialDialogData& dialog) {
  const bool isAtTop = dialog.DialogBoxAnchor == VerticalAnchor::Top;
  const float head = std::max(Quibbit::HEIGHT * dialog.QuibbitScale.Y - HEIGHT, 0.0f);
  const float margin = MARGIN + (isAtTop && _quibbit->Owner().IsActive() ? head : 0);
  const float share = dialog.DialogBoxAnchor == VerticalAnchor::Top      ? 1
                      : dialog.DialogBoxAnchor == VerticalAnchor::Bottom ? 0
                                                                         : 0.5f;
  RectOf(*_dialogBox).SetAnchors({0.5f, share}, {0.5f, share});
  RectOf(*_dialogBox).SetPivot({0.5f, share});
  RectOf(*_dialogBox).SetAnchoredPosition(dialog.DialogBoxOffset + Vector2(0, margin * (1 - 2 * share)));
}

// Typed texts elsewhere raise the event, too.
void PopupTutorialDialog::OnTyped() {
  SetShown(*_nextArrow, !_body->IsTyping() && (_isClickable || _next < _dialogData.size()));
}

void PopupTutorialDialog::OnFrame() {
  _time += GetWorld().Clock.UnscaledDelta();
  RectOf(*_nextArrow).SetAnchoredY(ARROW + 8 * std::sin(_time * 6));
}

}  // namespace Zal
