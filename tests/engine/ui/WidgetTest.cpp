/*
 * Checks buttons, check boxes, sliders and text fields through the finger, the keyboard and, in
 * one test, real SDL events. `show` puts a widget on the scene and writes its touch phases into
 * `heard`, which tests clear between their parts. Text goes from `textInput` to whichever field
 * has the focus, and callbacks are expected for what the player does, not for what code sets.
 */
#include <SDL.h>

#include "engine/draw/ColorLayer.h"
#include "engine/draw/Window.h"
#include "engine/scene/Keys.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "engine/ui/UiTest.h"

using namespace engine;

namespace {

class WidgetTest : public UiTest {
protected:
    /// Its phases are heard as 0 to 3.
    template <class T>
    std::shared_ptr<T> show(std::shared_ptr<T> widget, Rect place) {
        // The size is forced since a bare widget has no picture to take it from. `place` is given
        // by its corner but set by its centre: {100, 100, 80, 40} is centred at 140, 120.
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
    // Fully transparent, it can still be clicked; hidden, further down, it can't.
    button->setOpacity(0);
    fingers::tap(Vec2{110, 110});
    EXPECT_EQ(heard, "02");

    heard.clear();
    press({110, 110}, {300, 110});
    EXPECT_FALSE(button->pressed());
    fingers::move(Vec2{120, 110});
    EXPECT_TRUE(button->pressed());
    fingers::move(Vec2{300, 110});
    fingers::release();
    // Moves outside are still told, but a release there ends in 3, not 2.
    EXPECT_EQ(heard, "01113");

    heard.clear();
    fingers::press(Vec2{110, 110});
    // Disabling cancels the press, and the later release isn't told a second time.
    button->setEnabled(false);
    director().step();
    fingers::release();
    EXPECT_EQ(heard, "03");
    EXPECT_FALSE(button->pressed());

    heard.clear();
    button->setEnabled(true);
    button->setVisible(false);
    fingers::tap(Vec2{110, 110});
    EXPECT_EQ(heard, "");
}

TEST_F(WidgetTest, APressedButtonKeepsItsFingerWhenALayerOpensOnTop) {
    show(make<Button>(), {100, 100, 80, 40});
    fingers::press(Vec2{110, 110});
    const auto layer = make<ColorLayer>(BLACK, director().screen());
    layer->setTouch(true);
    layer->setSwallow(Swallow::Yes);
    root->add(layer);
    fingers::move(Vec2{120, 110});
    fingers::release();
    // A finger stays with the widget it began on. Only the next tap goes to the layer, so `heard`
    // doesn't grow.
    EXPECT_EQ(heard, "012");
    fingers::tap(Vec2{110, 110});
    EXPECT_EQ(heard, "012");
}

TEST_F(WidgetTest, OnlyThePlayerMakesCheckBoxesAndSlidersSpeak) {
    const auto box = show(make<CheckBox>(), {0, 0, 40, 40});
    std::vector<double> told;
    box->onToggled([&](bool selected) { told.push_back(selected); });
    box->setSelected(true);
    fingers::tap(Vec2{20, 20});
    EXPECT_FALSE(box->selected());
    // One entry: `setSelected` stayed silent and the tap switched the box off.
    EXPECT_EQ(told, (std::vector<double>{0}));
    // A handler that throws must neither stop the switch nor leave the box pressed.
    box->onToggled([](bool) { throw std::runtime_error("broken"); });
    fingers::tap(Vec2{20, 20});
    EXPECT_TRUE(box->selected());
    EXPECT_FALSE(box->pressed());

    told.clear();
    const auto slider = show(make<Slider>(), {100, 0, 200, 20});
    slider->onDragged([&](double percent) { told.push_back(percent); });
    slider->setPercent(50);
    press({150, 10}, {400, 10});
    fingers::release();
    // (150 - 100) / 200 is 25%; 400 lies past the right end at 300 and is held at 100.
    EXPECT_EQ(told, (std::vector<double>{25, 100}));
}

TEST_F(WidgetTest, TextIsTypedWhileTheFieldHasTheFocus) {
    const auto field = show(make<TextField>(), {0, 0, 200, 40});
    std::string events;
    // The event's number picks its letter.
    field->onEvent([&](TextField::Event event) { events += "fbid"[int(event)]; });
    bool closed = false;
    keys::listen([&](Key) { return closed = true; });
    field->setMaxLength(4);
    // Nothing has the focus yet, so this goes nowhere.
    textInput::typed("lost");
    fingers::tap(Vec2{10, 10});
    textInput::typed("a灯");
    textInput::composed("ni");
    // Text still being composed shows in the label but isn't part of the field's text.
    EXPECT_EQ(field->label().text(), "a灯ni");
    EXPECT_EQ(field->text(), "a灯");
    textInput::typed("你好吗");
    // The limit counts letters, not bytes: two stood there, two more fit, the third is dropped.
    EXPECT_EQ(field->text(), "a灯你好");
    textInput::typed("!");
    textInput::erased();
    // "!" was refused at the limit, and erasing takes one whole letter of three bytes.
    EXPECT_EQ(field->text(), "a灯你");
    fingers::key(Key::Back);
    EXPECT_FALSE(field->focused());
    // The field uses up Back, so the listener isn't called.
    EXPECT_FALSE(closed);
    // Neither the composed text nor the refused "!" makes an event.
    EXPECT_EQ(events, "fiidb");

    field->setMask("*");
    EXPECT_EQ(field->label().text(), "***");
    fingers::tap(Vec2{10, 10});
    fingers::tap(Vec2{500, 500});
    EXPECT_FALSE(field->focused());
    fingers::tap(Vec2{10, 10});
    field->remove();
    EXPECT_FALSE(textInput::active());
}

TEST_F(WidgetTest, WhatIsTypedTakesThePlaceOfASuggestion) {
    const auto field = show(make<TextField>(), {0, 0, 200, 40});
    field->suggest("Hazel");
    fingers::tap(Vec2{10, 10});
    EXPECT_EQ(field->text(), "Hazel");
    // The first typed letter replaces the whole suggestion, later ones are added. Erasing clears a
    // suggestion at once too.
    textInput::typed("A");
    textInput::typed("nn");
    EXPECT_EQ(field->text(), "Ann");
    field->suggest("Robin");
    textInput::erased();
    EXPECT_EQ(field->text(), "");
}

TEST_F(WidgetTest, TheWindowHandsOnWhatIsTyped) {
    ASSERT_TRUE(window::open());
    const auto field = show(make<TextField>(), {0, 0, 200, 40});
    EXPECT_FALSE(SDL_IsTextInputActive());
    field->focus();
    EXPECT_TRUE(SDL_IsTextInputActive());
    // A pushed event only waits in SDL's queue until the next step handles it.
    const auto push = [](SDL_Event event) {
        SDL_PushEvent(&event);
        director().step();
    };
    push({.text = {.type = SDL_TEXTINPUT, .text = "ab"}});
    push({.edit = {.type = SDL_TEXTEDITING, .text = "c"}});
    EXPECT_EQ(field->label().text(), "abc");
    // Composing ends first, so that Backspace erases the typed "b".
    push({.edit = {.type = SDL_TEXTEDITING, .text = ""}});
    push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_BACKSPACE}}});
    push({.key = {.type = SDL_KEYUP, .keysym = {.sym = SDLK_RETURN}}});
    EXPECT_EQ(field->text(), "a");
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(WidgetTest, ClonesLookTheSameAndHaveTheirOwnText) {
    const auto button = make<Button>();
    button->setTitle("Buy");
    // `clone` gives a plain node pointer, so the type has to be restored.
    const auto twin = std::static_pointer_cast<Button>(button->clone());
    twin->setTitle("Sell something");
    EXPECT_EQ(button->title().text(), "Buy");
    EXPECT_GT(twin->width(), button->width());
    EXPECT_TRUE(twin->touch());
}
