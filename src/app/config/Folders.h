#pragma once

/// Where the pictures, animations and sounds of the game lie, below `res/`. Each name ends in "/",
/// so that a file's name can follow: ITEM_PATH + "161020008.png".
inline constexpr const char* RES_PATH = "";
inline constexpr const char* UI_PATH = "View/";
inline constexpr const char* FONT_PATH = "Fonts/";  // fonts and digit strips
inline constexpr const char* VIDEO_PATH = "Video/";

/// Icons, each named by its id and ".png".
inline constexpr const char* ICON_PATH = "Icon/";  // with Item/, Char/, Skill/ and Card/
inline constexpr const char* ITEM_PATH = "Icon/Item/";
inline constexpr const char* TALENT_PATH = "Icon/Talent/";
inline constexpr const char* HEAD_PATH = "Icon/Char/";

/// Figures: a folder for each character's skeleton, named by its id; the effects of its actions;
/// what leaders wear; and the large pictures of cards.
inline constexpr const char* SPINE_PATH = "Spine/";
inline constexpr const char* SKELETON_PATH = SPINE_PATH;  ///< unused
inline constexpr const char* ACTION_PATH = "Action/";
inline constexpr const char* AVATAR_PATH = "Avatar/";
inline constexpr const char* CARD_PATH = "Card/";

/// Flip-books and particles; those of skills and buffs stand in a folder named by the id.
inline constexpr const char* EFFECT_PATH = "Effect/";
inline constexpr const char* SKILL_PATH = "Effect/Skill/";
inline constexpr const char* BUFF_PATH = "Effect/Buff/";

/// Scenery of towns and battles, and the large pictures of stories.
inline constexpr const char* BACKGROUND_PATH = "Backgrounds/";
inline constexpr const char* IMG_PATH = "Backgrounds/";

inline constexpr const char* MUSIC_PATH = "Music/";
inline constexpr const char* SOUND_PATH = "Sound/";  // with RoleTalk/ and Campsite/Story/
inline constexpr const char* SOUND_EFFECT_PATH = "Sound/Common/";
inline constexpr const char* SKILL_EFFECT_PATH = "Sound/Skill/";
