// Popups that tell about one resource: how much the player has, how much he can carry, and where he can use it. The
// inventory opens them, and the mailbox and the store when he has no room for more.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

// Leads to the trial isles, from where the player reads of their tickets. The isles say how.
struct WayToIsles {
  std::function<bool()> IsOpen = [] { return false; };
  std::function<void()> Go;
};

class ResourcePopup : public Popup {
 public:
  // The player has no room for more, and reads that. May be missing.
  static constexpr Key<bool> OPEN_FROM_FAILURE_POPUP = "Open_From_Failure_Popup";

  void Describe(Fields& fields) override;

 protected:
  struct Explanation {
    std::string Title, Text;
    Action Use;  // leads to where the resource is used; none when the player can't do that yet
    const char* UseKey = "IDS_ROSTER_COLLECTION";  // what the button says
  };
  void OnEnabled() override;
  void OnDisabled() override;
  // Closes the popup at once when there is no resource.
  template <class Resource>
  void Show(const Parameters& parameters, const Key<Engine::Ptr<Resource>>& key,
            Explanation (*explain)(const Resource&, bool isFull)) {
    const auto resource = parameters.getParam(key);
    if (!resource) return ClosePopup();
    Show(*resource, explain(*resource, parameters.getParam(OPEN_FROM_FAILURE_POPUP)));
  }

 private:
  void Show(const ResourceTypeData& resource, const Explanation& explanation);

  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _picture;
  Ref<Text> _amountText;
  Ref<Text> _message;
  Ref<Button> _useButton;
  Ref<Button> _closeButton;
};

// DNA that fits any creature of a rarity.
class PopupGenericDnaInventoryInfo : public ResourcePopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGdnaInventoryInfo",
                                    POPUP_ID_COLLECT_FAILURE = "PopupGdnaCollectFailure";
  static constexpr Key<Engine::Ptr<GenericDNAResourceData>> GDNA_RESOURCE = "generic_dna_resource";

 private:
  void SetPopupParameters(const Parameters& parameters) override;
};

// A ticket for the trial isles.
class PopupIOTTicketCollectFailure : public ResourcePopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIOTTicketCollectFailure";
  static constexpr Key<Engine::Ptr<IOTTicketResource>> IOT_TICKET_RESOURCE = "iot_ticket_resource";

 private:
  void SetPopupParameters(const Parameters& parameters) override;
};

}  // namespace Zal
