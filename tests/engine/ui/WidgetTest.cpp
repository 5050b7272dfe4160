#include "engine/draw/ColorLayer.h"
#include "engine/scene/Keys.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"

using namespace engine;

namespace {

class WidgetTest : public UiTest {
protected:
    /// Its phases are heard as 0 to 3.
    template <class T>
    std::shared_ptr<T> show(std::shared_ptr<T> widget, Rect place) {
        widget->forceSize({place.width, place.height});
        widget->setPosition(place.centre());
        widget->onTouch(
            [this](TouchPhase phase, const Touch&) { heard += char('0' + int(phase)); });
        root->add(widget);
        return widget;
    }
    std::string heard;
};

}  // namespace

TEST_F(WidgetTest, AButtonClicksWhenReleasedInside) {
    const auto button = show(make<Button>(), {100, 100, 80, 40});
    button->setOpacity(0);
    tap({110, 110});
    EXPECT_EQ(heard, "02");

    heard.clear();
    press({110, 110}, {300, 110});
    EXPECT_FALSE(button->pressed());
    touches::moved(0, {120, 110});
    EXPECT_TRUE(button->pressed());
    touches::moved(0, {300, 110});
    release({300, 110});
    EXPECT_EQ(heard, "01113");

    heard.clear();
    press({110, 110}, {110, 110});
    button->setEnabled(false);
    director().step();
    release({110, 110});
    EXPECT_EQ(heard, "03");
    EXPECT_FALSE(button->pressed());

    heard.clear();
    button->setEnabled(true);
    button->setVisible(false);
    tap({110, 110});
    EXPECT_EQ(heard, "");
}

TEST_F(WidgetTest, APressedButtonKeepsItsFingerWhenALayerOpensOnTop) {
    show(make<Button>(), {100, 100, 80, 40});
    press({110, 110}, {110, 110});
    const auto layer = make<ColorLayer>(BLACK, director().screen());
    layer->setTouch(true);
    layer->setSwallow(Swallow::Yes);
    root->add(layer);
    release({120, 110});
    EXPECT_EQ(heard, "012");
    tap({110, 110});
    EXPECT_EQ(heard, "012");
}

TEST_F(WidgetTest, OnlyThePlayerMakesCheckBoxesAndSlidersSpeak) {
    const auto box = show(make<CheckBox>(), {0, 0, 40, 40});
    std::vector<double> told;
    box->onToggled([&](bool selected) { told.push_back(selected); });
    box->setSelected(true);
    tap({20, 20});
    EXPECT_FALSE(box->selected());
    EXPECT_EQ(told, (std::vector<double>{0}));

    told.clear();
    const auto slider = show(make<Slider>(), {100, 0, 200, 20});
    slider->onDragged([&](double percent) { told.push_back(percent); });
    slider->setPercent(50);
    press({150, 10}, {400, 10});
    release({400, 10});
    EXPECT_EQ(told, (std::vector<double>{25, 100}));
}

TEST_F(WidgetTest, TextIsTypedWhileTheFieldHasTheFocus) {
    const auto field = show(make<TextField>(), {0, 0, 200, 40});
    std::string events;
    field->onEvent([&](TextField::Event event) { events += "fbid"[int(event)]; });
    bool closed = false;
    keys::listen([&](Key) { return closed = true; });
    field->setMaxLength(4);
    textInput::typed("lost");
    tap({10, 10});
    textInput::typed("a灯");
    textInput::composed("ni");
    EXPECT_EQ(field->label().text(), "a灯ni");
    EXPECT_EQ(field->text(), "a灯");
    textInput::typed("你好吗");
    EXPECT_EQ(field->text(), "a灯你好");
    textInput::typed("!");
    textInput::erased();
    EXPECT_EQ(field->text(), "a灯你");
    keys::released(Key::Back);
    EXPECT_FALSE(field->focused());
    EXPECT_FALSE(closed);
    EXPECT_EQ(events, "fiidb");

    field->setMask("*");
    EXPECT_EQ(field->label().text(), "***");
    tap({10, 10});
    tap({500, 500});
    EXPECT_FALSE(field->focused());
    tap({10, 10});
    field->remove();
    EXPECT_FALSE(textInput::active());
}

TEST_F(WidgetTest, ClonesLookTheSameAndHaveTheirOwnText) {
    const auto button = make<Button>();
    button->setTitle("Buy");
    const auto twin = std::static_pointer_cast<Button>(button->clone());
    twin->setTitle("Sell something");
    EXPECT_EQ(button->title().text(), "Buy");
    EXPECT_GT(twin->width(), button->width());
    EXPECT_TRUE(twin->touch());
}
