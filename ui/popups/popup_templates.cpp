#include "ui/popups/popup_templates.h"

#include "base/values/text.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "engine/interface/text.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

using Engine::SceneObject;
using Engine::Text;

namespace {

constexpr Engine::Colour SHADE{0, 0, 0, 0.6f}, CARD{0.13f, 0.16f, 0.23f, 1};
constexpr float CARD_WIDTH = 800, CARD_MARGIN = 56, BUTTON_WIDTH = 520, BUTTON_HEIGHT = 112;

// "Close" for "_closeButton".
std::string LabelOf(const SceneObject& button) {
  std::string label = Orvex::Replace(Engine::ReadableName(button.Name()), " button", "");
  if (!label.empty()) label[0] = Orvex::ToUpper(label.substr(0, 1))[0];
  return label;
}

void ArrangeButton(SceneObject& button) {
  auto& size = button.Add<Engine::LayoutElement>();
  size.PreferredWidth = BUTTON_WIDTH;
  size.PreferredHeight = BUTTON_HEIGHT;
  auto& label = button.AddChild("Text").Add<Text>();
  label.SetText(LabelOf(button));
  label.FontSize = 42;
  label.Alignment = Engine::TextAlignment::Centre;
  label.Rect().Stretch();
}

void ArrangeText(Text& text) {
  text.Alignment = Engine::TextAlignment::Centre;
  text.FontSize = text.Name() == "_title" ? 56 : 40;
}

SceneObject& AddCard(SceneObject& popup) {
  SceneObject& card = popup.AddChild("Card");
  card.Add<Engine::LayoutElement>().IgnoresLayout = true;
  card.Add<Engine::SizeFitter>();
  auto& column = card.Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 36;
  column.ChildAlignment = Engine::TextAlignment::Top;
  Engine::RectOf(card).SetWidth(CARD_WIDTH);
  SceneObject& background = card.AddChild("Background");
  background.Add<Engine::LayoutElement>().IgnoresLayout = true;
  background.Add<Engine::Image>().Colour = CARD;
  Engine::RectOf(background).Stretch(-CARD_MARGIN);
  return card;
}

// Darkens the screen behind the popup, and puts its parts one below the other on a card in the middle. Popups
// with more parts than a card can hold take the whole screen. Works on the template alone.
class PopupLook final : public Engine::Component {
 public:
  void ArrangeTemplate() override {
    const std::vector<SceneObject*> parts = Owner().Children();
    const bool fitsOnCard = parts.size() <= MOST_ON_CARD;
    Owner().Add<Engine::Image>().Colour = fitsOnCard ? SHADE : CARD;
    if (!fitsOnCard) return;
    SceneObject& card = AddCard(Owner());
    for (SceneObject* part : parts) {
      part->SetParent(&card);
      if (part->Get<Engine::Button>() && part->ChildCount() == 0) ArrangeButton(*part);
      if (const auto text = part->Get<Text>()) ArrangeText(*text);
    }
  }

 private:
  static constexpr size_t MOST_ON_CARD = 10;
};

}  // namespace

void AddPopupParts(SceneObject& root) {
  root.Add<Engine::Canvas>().SetSortingLayer("Popup");
  root.Add<Engine::CanvasGroup>();
  root.Add<UiCanvas>();
  root.Add<PopupInterface>();
  root.Add<PopupExtension>();
  root.Add<PopupLook>();
}

}  // namespace Zal
