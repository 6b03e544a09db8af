// Tells the player something. This is the popup to copy for a new one.
//
//   PopupInfo::Tell(Localize("IDS_MULTI_FUSION"), Localize("IDS_MULTI_FUSION_INFO"));
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupInfo";
  static void Tell(const std::string& title, const std::string& message);

  // What other callers pass: texts, shown as they are, and actions.
  static constexpr Key<std::string> TITLE_KEY = "Title", MESSAGE_KEY = "Message";
  // What it is about; else there is no picture.
  static constexpr Key<Engine::Ptr<ResourceTypeData>> PICTURE_KEY = "Picture";
  static constexpr Key<Callback<>> CLOSE_BUTTON_KEY = "CloseButton";
  static constexpr Key<Callback<>> ESCAPE_ACTION_KEY = "EscapeAction";  // else the back button closes

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _picture;
  Ref<Text> _message;
  Ref<Button> _closeButton;
};

}  // namespace Zal
