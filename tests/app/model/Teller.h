/*
 * Replaces the story engine with gmock methods. World wraps it in a NiceMock and registers it as
 * the trigger, so model code reaches it through the registry and calls without an expectation pass
 * quietly.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/model/story/EventTriggerManager.h"
#include "app/model/story/GuideListData.h"
#include "app/module/battle/Scene.h"
#include "app/module/town/main/Scene.h"

/// In the place of the story engine, for tests of the layers below it.
struct Teller : game::EventTriggerManager {
    // gmock has no default for a returned reference, so a test that gets here must supply one, for
    // instance with ReturnRef.
    MOCK_METHOD(game::town::Story&, townStory, (), (override));
    MOCK_METHOD(game::battle::Story&, battleStory, (), (override));
    MOCK_METHOD(void, loadEvents, (), (override));
    // The mock doesn't run the callback; a test that needs what follows has to invoke it in an
    // action.
    MOCK_METHOD(void, showScreenDialog, (int64_t, std::function<void()>), (override));
    MOCK_METHOD(void, openPVE, (), (override));
    MOCK_METHOD(std::string, replaceStringNPC, (const std::string&), (const, override));
    MOCK_METHOD(void, clearEvents, (), (override));
    MOCK_METHOD(void, initCampsite, (int64_t, std::function<void()>), (override));
    MOCK_METHOD(void, removeBlack, (), (override));
    // Null unless a test sets an action, just as the bool methods give false.
    MOCK_METHOD(const Campsite*, getCampsiteEvent, (int64_t), (const, override));
    MOCK_METHOD(bool, checkTrigger, (int64_t), (const, override));
    MOCK_METHOD(void, guideToNpc, (int64_t, int64_t), (override));
    MOCK_METHOD(engine::Node*, townMenu, (), (const, override));
    MOCK_METHOD(bool, isMenuOnTop, (), (const, override));
    MOCK_METHOD(bool, isTeaching, (), (const, override));
    MOCK_METHOD(bool, check, (const game::GuideRecord&), (const, override));
    MOCK_METHOD(void, activateGuide, (int64_t), (override));
    MOCK_METHOD(bool, isMainGuide, (int64_t), (const, override));
    MOCK_METHOD(void, dropGuideSteps, (), (override));
    MOCK_METHOD(void, clearCurrentGuide, (), (override));
    MOCK_METHOD(void, requestFinishGuide, (int64_t), (override));
};
