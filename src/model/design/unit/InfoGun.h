#pragma once
#include <string>

#include "engine/data/Fields.h"

// A gun: what it adds to the attack of its holder, and how it shoots.
struct InfoGun {
    int id = 0;
    int typeGun = 0;
    std::string name;
    int clipSize = 0, bulletReload = 0, indexBullet = 0;
    int atk = 0;
    float speedAtk = 0;
    int luck = 0;
    float critDmg = 0;
    float timeReload = 0;
    float shakeDuration = 0, shakeAmount = 0;  // of the camera, at each shot
    float kcAutoFindX = 0, kcAutoFindY = 0;    // how far it looks for targets by itself
    float accuracy = 0;
    int amountBulletFire = 0;  // for one shot
    float speedBullet = 0, distanceBulletFire = 0;
    FIELDS(InfoGun, id, typeGun, name, clipSize, bulletReload, indexBullet, atk, speedAtk, luck, critDmg,
           timeReload, shakeDuration, shakeAmount, kcAutoFindX, kcAutoFindY, accuracy, amountBulletFire,
           speedBullet, distanceBulletFire)

    static const InfoGun defaultNew;  // stands for an unknown gun
};
inline const InfoGun InfoGun::defaultNew{};
