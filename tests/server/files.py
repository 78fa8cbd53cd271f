"""The text files that the game fetches with a plain GET: the switches of its install channel, and the prices."""
import json

SWITCHES = "/switches/android.json"
CHANNELS = "/CSV/client_channel_cdn_config"
PRICES = "/Qv/Vantras/Game_Config.xml"

SWITCH_VALUES = {
    "mainCdnType": "Android", "subCdnType": "gp", "cdn_version": "1.0", "protocol_63_read_type": 2,
    "protocol_63_version": 99, "protocol_63_over_send_40": True, "taidao_all_change_audio": False,
    "is_jinli_support_ad": False, "inCreaseToutiaoRatio": 2, "show_egg_rate_des": True, "show_tuia_dobber": 0,
    "innerAdMinTime": 20, "innerAdMaxTime": 60, "adEffectSession": 2, "isAvoidAdActivityOpen": True,
    "cnHaveAdReliveTimes": 10, "showMoreBotton": True}
PRICE_VALUES = {"DIAMOND_VIDEO": 50, "DIAMOND_VIDEO_DAILY": 100, "DIAMOND_REVIVE": 50, "COIN_REVIVE": 100,
                "DIAMOND_GAMEOVER": 50, "COIN_GAMEOVER": 100, "REWARD_TYPE": 1}


def shipped(address):
    """Every file by its path. The table of channels names this server as the place of the switches."""
    rows = [["id", "channelType", "subType", "supportType", "path", "testPath", "toutiaoWeight"],
            ["1", "base", "", "1", address + SWITCHES, address + SWITCHES, "2"]]
    prices = "".join(f"<{name}>{value}</{name}>" for name, value in PRICE_VALUES.items())
    return {SWITCHES: json.dumps(SWITCH_VALUES),
            CHANNELS: "".join("\t".join(row) + "\n" for row in rows),
            PRICES: f"<DATA><LINKS>{prices}</LINKS></DATA>"}
