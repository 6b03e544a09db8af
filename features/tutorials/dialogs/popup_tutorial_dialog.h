// The mascot tells the player something, one dialog after the other, at a tap each. A tap while it still speaks shows the
// rest at once.
//
//   co_await PopupTutorialDialog::Tell(dialogs);               // until the player has tapped past the last one
//   PopupTutorialDialog::Open(dialogs, DialogEnd::Stays);      // the last one stays, and lets touches through
//   PopupTutorialDialog::CloseOpen();
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "features/tutorials/dialogs/quibbit.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/text_teletype.h"

namespace Zal {

// What the last dialog does.
enum class DialogEnd { WaitsForTap, Stays };

class PopupTutorialDialog : public Popup, public Engine::ClickHandler {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTutorialDialog";
  using Dialogs = std::vector<DataLink<TutorialDialogData>>;
  // --- What callers pass
  static constexpr Key<Dialogs> DIALOG_DATA = "dialog_data";
  static constexpr Key<bool> IS_CLICKABLE = "is_clickable";  // true without it

  // The one that is open already makes room. None when there is nothing to say.
  static Ref<PopupTutorialDialog> Open(const Dialogs& dialogs, DialogEnd end = DialogEnd::WaitsForTap);
  // The popup closes at the end, also when whoever waits is stopped.
  static Engine::Routine Tell(Dialogs dialogs);
  static void CloseOpen();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // The player has tapped past the last dialog. Whoever opened the popup closes it.
  Engine::Event<> Done;
  // Fades, unless the dialog goes at once.
  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnPointerClick(const Engine::PointerEvent&) override { OnTapped(); }

  void OnTapped();
  void ShowNextDialog();
  void ShowDialog(const TutorialDialogData& dialog);
  void ShowText(const TutorialDialogData& dialog);
  void MakeRoomForQuibbit(const TutorialDialogData& dialog);
  void ShowImage(const TutorialDialogImageData& dialog);
  void PlaceBox(const TutorialDialogData& dialog);
  void OnTyped();
  Engine::Routine FadeOut();

  Ref<Engine::GradientImage> _shade;
  Ref<Engine::GradientImage> _dialogBox;
  Ref<Text> _title;
  Ref<TextTeletype> _body;
  Ref<Text> _nextArrow;
  Ref<PreviewImageLoader> _image;
  Ref<Text> _imageTitle;
  Ref<Quibbit> _quibbit;

  std::vector<Ptr<TutorialDialogData>> _dialogData;
  size_t _next = 0;
  bool _isClickable = true, _isClosing = false;
  float _time = 0;
};

}  // namespace Zal
