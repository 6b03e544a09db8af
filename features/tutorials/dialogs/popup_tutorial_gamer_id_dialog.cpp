#include "features/tutorials/dialogs/popup_tutorial_gamer_id_dialog.h"

namespace Zal {

void PopupTutorialGamerIdDialog::SetPopupParameters(const Parameters&) {
  Parameters dialog;
  dialog.addParam(DIALOG_DATA, Dialogs{DataLink<TutorialDialogData>("tutorial_gamer_id")});
  PopupTutorialDialog::SetPopupParameters(dialog);
  _listeners.Add(Done, [this] { ClosePopup(); });
}

}  // namespace Zal
