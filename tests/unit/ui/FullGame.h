/*
 * Sets up a game that has something to show everywhere and opens its panels one after the other.
 * pages lists named functions that each bring up one panel or state; FullGame prepares the player,
 * the offers and the mails they need. browse clears the screen, runs one such function, lets the
 * game go on for half a second and calls look with the page's name. The functions work on
 * Game::current() and UIManager, so they need a running game.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/widget/Panels.h"
#include "game/core/GameConfigs.h"
#include "game/core/Settings.h"
#include "game/modes/QualifyingInfoPanelComponent.h"
#include "game/net/online/LobbyTerms.h"
#include "game/team/MessageTipsUIManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/TeamPlace.h"
#include "game/ui/tips/TeamTipsSelected.h"
#include "tests/Entries.h"
#include "tests/Fair.h"
#include "tests/Finger.h"
#include "tests/Gifts.h"
#include "tests/Mails.h"
#include "tests/unit/visits/Visit.h"

/// A panel, with a way to open it and fill it as the game does.
struct Page {
    std::string name;
    // Runs after pages has returned, so it must hold copies of what it needs and no references to
    // loop variables.
    std::function<void()> open;
};

// Only builds the list and opens nothing. Checks inside the functions count for the test that
// calls them.
inline std::vector<Page> pages() {
    std::vector<Page> all;
    // Kinds without a template are left out. The other entries below show states that a panel
    // reaches only after it has been filled or tapped.
    for (const PanelKind& kind : panelKinds())
        if (!kind.panelTemplate.empty())
            all.push_back({std::string(kind.name), [type = kind.type] { UIManager::CreateUI(type); }});
    for (const UIType room : {UI_Team, UI_Team5V5Pre})
        all.push_back(
            {"a full room, " + std::string(panelKinds()[room].name), [room] {
                 UIManager::CreateUI(room);
                 Game::current().step();
                 int user = 0;
                 for (TeamPlace* place : UIManager::GetUI(room)->allInChildren<TeamPlace>()) {
                     ++user;
                     // The first place gets a 2 where the others get a 1, and the last number
                     // counts from 0, so the places differ from each other.
                     place->show({user == 1 ? 2 : 1, "Bartholomew", user, user, user, user - 1}, {.leads = true});
                 }
                 // A room in which no place is found would be shown empty, so that counts as a
                 // failure.
                 EXPECT_GT(user, 0);
             }});
    all.push_back({"an invitation",
                   [] { UIManager::open<MessageTipsUIManager>(UI_MessageTips)->invite("Bartholomew", 1, "2"); }});
    all.push_back({"the lobby with all entries", [] {
                       UIManager::CreateUI(UI_Start);
                       Game::current().step();
                       showAllEntries(*UIManager::GetUI(UI_Start));
                   }});
    for (int mode = 1; mode <= 7; ++mode)
        all.push_back({"question " + std::to_string(mode), [mode] {
                           auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
                           // Every question gets the same config, and gets it before setTips, so
                           // that one which names a hero and a price finds both.
                           dialog->config = {.id = 6, .buy = 2, .skinPrice = 12500};
                           dialog->setTips(mode);
                       }});
    for (int arena = 0; arena < 4; ++arena)
        all.push_back({"arena " + std::to_string(arena), [arena] {
                           UIManager::CreateUI(UI_Start);
                           Game::current().step();
                           finger::tap(Game::current(), "arena/card");
                           // Moves on from the first arena: arena 0 needs no tap here, arena 3
                           // needs three.
                           for (int i = 0; i < arena; ++i) finger::tap(Game::current(), "arenaContainer/right");
                       }});
    for (const char* festival : {"activityItemBtn0", "activityItemBtn1", "activityItemBtn2"}) {
        // Shared by the entries below, which copy it. Each of the three festivals gives one page
        // by itself and one for each of two buttons, nine in all.
        const auto open = [festival] {
            UIManager::CreateUI(UI_DoubleDenierPanel);
            finger::tap(Game::current(), festival);
        };
        all.push_back({festival, open});
        for (const char* button : {"activityInfo", "turnToBattle"})
            all.push_back({festival + std::string(", ") + button, [open, button] {
                               open();
                               EXPECT_EQ(finger::tap(Game::current(), button), "");
                           }});
    }
    for (const char* box : {"ViewEggActivityBtnItem1", "ViewEggActivityBtnItem2"})
        for (const char* button : {"AdsEggBtn", "buttons/TenEggBtn", "egg_rate_des"})
            all.push_back({box + std::string(", ") + button, [box, button] {
                               UIManager::CreateUI(UI_ActivityEggPanel);
                               // The box has to be chosen first, as the button is then tapped in
                               // its view. Two boxes with three buttons make six pages.
                               finger::tap(Game::current(), box);
                               EXPECT_EQ(finger::tap(Game::current(), button), "");
                           }});
    for (const char* button : {"personal_button", "activityDesBtn", "reward3/noReceiveIcon"})
        all.push_back({std::string("the hunt, ") + button, [button] {
                           UIManager::CreateUI(UI_NianShouPanel);
                           for (int i = 0; i < 2; ++i) Game::current().step();  // lets it spring in
                           EXPECT_EQ(finger::tap(Game::current(), button), "");
                       }});
    for (int page = 0; page < 3; ++page)
        all.push_back({"a season's end, page " + std::to_string(page), [page] {
                           UIManager::CreateUI(UI_Start);
                           auto* season = UIManager::open<QualifyingInfoPanelComponent>(UI_QualifyingSeasonSettlement);
                           // Page 0 is what the panel opens with; page 2 is reached by two calls.
                           for (int i = 0; i < page; ++i) season->OnClickNext();
                       }});
    // Needs at least one mail in the list, which FullGame provides through bringMails. The steps
    // come before the tap so that the list is there to be tapped.
    const auto openMail = [] {
        UIManager::CreateUI(UI_EmailPanel);
        for (int i = 0; i < 5; ++i) Game::current().step();
        EXPECT_EQ(finger::tap(Game::current(), "mails/emailUiItem(Clone)"), "");
    };
    all.push_back({"a mail", openMail});
    // Goes on from the opened mail, whose content holds the delete button.
    all.push_back({"whether it is deleted", [openMail] {
                       openMail();
                       EXPECT_EQ(finger::tap(Game::current(), "ContentBg/deleteButton"), "");
                   }});
    return all;
}

/// A good player, whose release has buttons that lead to web pages.
struct FullPlayer : LearntPlayer {
    // Both files are written before the game exists, because FullGame builds its Visit from the
    // finished player.
    FullPlayer() {
        std::ofstream(*this / "settings.txt")
            << "store page = http://a\nprivacy page = http://b\nfeedback page = http://c\n";
        // The temporary Store saves and closes at the end of this statement. If it stayed open,
        // the game would find the file taken.
        Store(*this / "store.db").setInt("bestScore", 12345);
    }
};

/// The whole game with everything that can be shown: goods, gifts, letters, notices.
struct FullGame {
    // Must stay ahead of visit, which is built from it and has to be destroyed first.
    const FullPlayer player;
    Visit visit{player};

    explicit FullGame(ivec2 screen) {
        // Panels and GameConfigs each keep the size of the screen, so both must be given the same
        // one.
        visit.game.part<Panels>().setScreen(screen);
        GameConfigs::shared().width = screen.x;
        GameConfigs::shared().height = screen.y;
        Settings::shared().set("server", "http://localhost:1");  // puts goods on offer, though nobody answers
        openFair();
        openGifts();
        LobbyTerms::now().summerActivity = SummerActivityContent{.summerDollarStartTime = "2025-12-24 00:00:00",
                                                                 .summerDollarEndTime = "2026-01-06 00:00:00",
                                                                 .summerDollarMaxDiamond = 1200,
                                                                 .summerTodayCanBuy = 1,
                                                                 .summerDollarBuyDays = 12,
                                                                 .summerDollarDiamondToday = 1200};
        // Without mails the pages that open and delete one would find nothing to tap.
        bringMails(manyMails(3, 60));
        pinNotices();
    }
    /// Opens every page, one after the other, and looks at each once it has come to rest.
    void browse(const std::function<void(const std::string& name)>& look) {
        // The list is made anew for each call and lives until the loop ends.
        for (const Page& page : pages()) {
            // Every page starts from an empty screen, so that a tap cannot land in a panel left
            // over from the page before.
            UIManager::PopAll();
            UIManager::PopMessageUI();  // an invitation, which lies above all panels
            page.open();
            visit.wait(0.5);
            // look is given only the name and has to find the panel through the game itself.
            look(page.name);
        }
    }
};
