// One of the featured news: what it tells, how long it is true, and a button that leads to its place. Closes when its time
// is over.
#pragma once
#include "data/records/events/feature_events.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/timer.h"

namespace Zal {

// The content of the popup, of which each event names a template.
class FeatureNewsInterface : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  // A localisation key, and the content network's path of a picture.
  void Setup(const std::string& info, const std::string& imageName);

 private:
  Ref<NewsPicture> _picture;
  Ref<Text> _info;
};

class PopupNews : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupNews";
  static constexpr Key<Ptr<FeaturedNewsEvent>> EVENT = "event";

  // News that lack their content are told as EventDelegate::FeatureNewsPopupFailed.
  static void OpenPopup(const Ptr<FeaturedNewsEvent>& news);

  void Describe(Fields& fields) override;
  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowTime();
  void GoThere();

  Ref<Text> _title;
  Ref<Engine::SceneObject> _content;
  Ref<Timer> _timerText;
  Ref<Button> _goButton, _closeButton;
  Ptr<FeaturedNewsEvent> _news;
};

}  // namespace Zal
