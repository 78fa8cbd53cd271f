/*
 * Keeps the number of the current test account in the store and moves it up or down by one,
 * reporting the result to the developer.
 */
#include "game/devtools/KqCreateTestUser.h"

#include <algorithm>

#include "engine/object/Game.h"
#include "engine/store/Store.h"
#include "game/devtools/tell.h"

static Store& store() { return Game::current().part<Store>(); }

int KqCreateTestUser::getTestUserIDOfInt() { return static_cast<int>(store().getInt(EMAG_TEST_CREATE_TEST_USER)); }

std::string KqCreateTestUser::getTestUserIDOfString() {
    const int number = getTestUserIDOfInt();
    const std::string text = number == 0 ? "" : std::to_string(number);
    tell("获取测试账号" + text);
    return text;
}

static void step(int by) {
    constexpr int last = 30000;
    // Stops at both ends instead of wrapping around: 30000 + 1 stays 30000, and 0 - 1 stays 0,
    // which means no account.
    const int number = std::clamp(KqCreateTestUser::getTestUserIDOfInt() + by, 0, last);
    store().setInt(KqCreateTestUser::EMAG_TEST_CREATE_TEST_USER, number);
    tell("设置新的测试账号" + std::to_string(number));
}

void KqCreateTestUser::setTestUserIDNext() { step(1); }
void KqCreateTestUser::SetTestUserIDFront() { step(-1); }
